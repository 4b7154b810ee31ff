import { expect, it, vi } from 'vitest'

import { ApiService } from '@/core/network/api_service'
import { TransportFailure } from '@/core/network/app_exception'
import { LONG_MS } from '@/core/network/look'
import { RequestWrapper } from '@/core/network/request_wrapper'
import { CrOrderRepository } from '@/data/cr/order/cr_order_repository'
import { CrOrderProgressRepository } from '@/data/cr/order_progress/cr_order_progress_repository'
import { PushMessage } from '@/data/share/push/push_records'
import { OrderCompleteType } from '@/domain/order_status'
import { OrderInProgressNotifier } from '@/presentation/common/order/order_in_progress_provider'
import { OrderNewsNotifier } from '@/presentation/common/order/order_news'

import { CrOrderProgressNotifier, openRequestsOf } from './cr_order_progress_notifier'
import { causeOf } from './fee_request'
import { pictureOfTrip } from './trip_picture'

const [home, hospital, caregiver] = [{ lat: 32, lng: 118 }, { lat: 33, lng: 119 }, { lat: 34, lng: 120 }]

const booked = {
  service_type: 1, service_name: '陪诊就医', order_id: 7, order_time: '2026-01-01T08:00:00', is_on_the_way: false,
  cr_name: '王淑芬',
}

/**
 * Opens a running order. Tests can change `server`, which holds what the server answers and how late. `first` is a message
 * that comes before the first answer.
 */
async function follow(order: Record<string, unknown>, code = 'pending', first?: object, status: number | null = 3) {
  const server = {
    order: { ...booked, ...order } as Record<string, unknown>, status, converted_service: {},
    isReady: Promise.resolve(), isLineDead: false, detailTakes: 0,
  }
  const rawRequest = async (_method: string, path: string) => {
    const isRefused = path.endsWith('/reject') ? !server.order.requesting_fee : /(complete|progress)$/.test(path) && server.status === 4
    if (path.endsWith('/reject')) server.order = booked
    if (server.isLineDead) throw new TransportFailure('connectionError')
    if (isRefused) return { statusCode: 200, statusMessage: 'OK', data: { code: 400, success: false, message: '该申请已处理' } }
    const data = path.endsWith('/progress') ? server.order
      : path.endsWith('/service_status') ? { status_code: code }
        : { ...booked, order_status: server.status, converted_service: server.converted_service }
    await server.isReady
    if (path.endsWith('/detail') && server.detailTakes) await new Promise((resolve) => { setTimeout(resolve, server.detailTakes) })
    return { statusCode: 200, statusMessage: 'OK', data: { code: 200, data } }
  }
  const api = new RequestWrapper(new ApiService({ rawRequest }))
  const sendNotification = vi.fn(async () => true)
  const progress = new CrOrderProgressNotifier({
    orderId: 7,
    orders: new CrOrderRepository(api, 'anna'),
    progress: new CrOrderProgressRepository(api, 'anna', 7),
    push: { sendNotification },
    running: new OrderInProgressNotifier(),
    news: new OrderNewsNotifier(),
  })
  if (first) progress.handlePushMessage(PushMessage.read({ order_id: 7, ...first }))
  await progress.load()
  const hear = (message: object) => {
    progress.handlePushMessage(PushMessage.read({ order_id: 7, ...message }))
    return vi.waitFor(() => expect(progress.state.state).toBe('success'))
  }
  return { server, progress, sendNotification, hear, waiting: () => progress.state.data!.requests.map(causeOf) }
}

it('takes back only the request that was answered, also when an older answer comes late', async () => {
  const fee = (request_id: number) => ({ requesting_fee: { request_id, fee_amount: 9 } })
  const conversion = { requesting_fee_convert: { request_id: 2, price: 298 } }
  const { server, progress, sendNotification, hear, waiting } = await follow({ ...fee(1), ...conversion })
  await hear({ msg_type: 'cg_payment_authorization_request', request_id: 3, amount: 50 })
  expect(waiting(), 'the next fee waits in line').toEqual(['conversion 2', 'fee 1'])

  let answer = () => {}
  server.isReady = new Promise((resolve) => { answer = resolve })
  const late = progress.load()
  progress.settle(progress.state.data!.requests[1]!)
  expect(waiting()).toEqual(['conversion 2'])
  expect(sendNotification).toHaveBeenCalledExactlyOnceWith({ orderId: 7, msgType: 'cr_payment_authorization_result', requestId: 1 })
  answer()
  await late
  await vi.waitFor(() => expect(progress.state.state).toBe('success'))
  expect(waiting()).toEqual(['conversion 2'])

  server.order = { ...booked, ...fee(3), ...conversion }
  await progress.load()
  expect(waiting()).toEqual(['conversion 2', 'fee 3'])
})

it('counts a no that the server took on a dead line, and tells the caregiver then', async () => {
  const { server, progress, sendNotification } = await follow({ requesting_fee: { request_id: 1, fee_amount: 9 } })
  const [fee] = progress.state.data!.requests
  server.isLineDead = true
  await expect(progress.requestReject(fee!, 1)).rejects.toThrow('网络连接超时')
  expect(sendNotification).not.toHaveBeenCalled()
  server.isLineDead = false
  await progress.requestReject(fee!, 1)
  expect(sendNotification).toHaveBeenCalledExactlyOnceWith({ orderId: 7, msgType: 'cr_payment_authorization_result', requestId: 1 })

  const late = await follow({})
  await expect(late.progress.requestReject(fee!, 1), 'somebody else was faster').rejects.toThrow('该申请已处理')
})

it('tells the caregiver once of a payment that only a later look shows', async () => {
  const { server, progress, sendNotification } = await follow({ requesting_fee: { request_id: 1, fee_amount: 9 } })
  await progress.seeWhetherAnswered(progress.state.data!.requests[0]!)
  expect(sendNotification).not.toHaveBeenCalled()
  server.order = booked
  for (let look = 0; look < 2; look++) await progress.load()
  expect(sendNotification).toHaveBeenCalledExactlyOnceWith({ orderId: 7, msgType: 'cr_payment_authorization_result', requestId: 1 })
})

it('tells of no end that never was: after a try that failed, the visit went on', async () => {
  const { server, progress, sendNotification } = await follow({})
  server.isLineDead = true
  await expect(progress.completeOrder({ isException: true })).rejects.toThrow('网络连接超时')
  Object.assign(server, { isLineDead: false, status: 4 })
  await progress.load()
  expect(sendNotification).not.toHaveBeenCalled()
})

it('tells the caregiver of an end on a dead line once that shows, however late', async () => {
  const { server, progress, sendNotification } = await follow({})
  server.isLineDead = true
  await expect(progress.completeOrder()).rejects.toThrow('网络连接超时')
  Object.assign(server, { isLineDead: false, status: 4, detailTakes: LONG_MS + 1000 })
  vi.useFakeTimers()
  void progress.load()
  await vi.advanceTimersByTimeAsync(10_000)
  vi.useRealTimers()
  expect(sendNotification).toHaveBeenCalledOnce()
})

it('tells whoever ends a visit too late that it has ended', async () => {
  const { server, progress } = await follow({})
  server.status = 4
  await expect(progress.completeOrder()).rejects.toThrow('该申请已处理')
  expect(progress.state.data).toMatchObject({ end: OrderCompleteType.normal, isJustEnded: true })
})

it('tells of an end that was faster than the first look, which shows how things were before', async () => {
  const { progress } = await follow({}, 'finish', { msg_type: 'cg_order_abnormal_termination' })
  expect(progress.state.data).toMatchObject({ end: OrderCompleteType.exception, isJustEnded: true })
})

it('takes no end for news that was there before the page, however late it is read', async () => {
  const { server, progress } = await follow({}, 'finish', undefined, null)
  server.status = 4
  await progress.load()
  expect(progress.state.data).toMatchObject({ end: OrderCompleteType.normal, isJustEnded: false })
})

it('becomes one accompaniment at most, however often the caregiver has asked', async () => {
  const asked = (request_id: number) => ({ requesting_fee_convert: { request_id, price: 298 } })
  const { server, progress } = await follow(asked(1))
  server.converted_service = { converted_service_id: 1, converted_authorized: false }
  await progress.load()
  expect(openRequestsOf(progress.state.data!), 'nobody has agreed yet').toHaveLength(1)
  Object.assign(server, { order: { ...booked, ...asked(2) }, converted_service: { converted_service_id: 1 } })
  progress.settle(openRequestsOf(progress.state.data!)[0]!)
  await progress.load()
  expect(openRequestsOf(progress.state.data!)).toEqual([])
})

it('goes on with a status that only a newer server knows', async () => {
  const { server, progress } = await follow({})
  for (const [status, isOver] of [[10, false], [3, false], [8, true]] as const) {
    server.status = status
    await progress.load()
    expect(progress.state.data!.end !== null, `status ${status}`).toBe(isOver)
  }
})

it.each([
  ['home, as a message says', 'processing', 'cg_set_out_home', [[home, caregiver], [hospital, home]]],
  ['to the hospital, while the clock runs', 'processing', undefined, [[hospital, caregiver]]],
  ['back home, once it has stopped', 'finish', undefined, [[home, caregiver]]],
])('draws the way %s', async (_, code, msg_type, lines) => {
  const { server, progress, hear } = await follow({
    cr_latitude: home.lat, cr_longitude: home.lng, hospital_latitude: hospital.lat, hospital_longitude: hospital.lng,
  }, code)
  server.order = { ...server.order, is_on_the_way: true, cg_latitude: caregiver.lat, cg_longitude: caregiver.lng }
  await hear({ msg_type })
  expect(pictureOfTrip(progress.state.data!).lines?.map(({ points }) => points)).toEqual(lines)
})

it('comes to an end of reading, however late each detail is', async () => {
  const { server, progress } = await follow({})
  vi.useFakeTimers()
  Object.assign(server, { detailTakes: LONG_MS + 1000, order: { ...booked, is_on_the_way: true } })
  void progress.load()
  await vi.advanceTimersByTimeAsync(2000)
  void progress.load()
  await vi.advanceTimersByTimeAsync(60_000)
  vi.useRealTimers()
  expect(progress.state.state).toBe('success')
})
