import { expect, it, vi } from 'vitest'

import type { ApiClient } from '@/core/network/api_client'
import { ApiService } from '@/core/network/api_service'
import { TransportFailure } from '@/core/network/app_exception'
import { RequestWrapper } from '@/core/network/request_wrapper'
import { currentAppOverlay } from '@/core/services/ui_helpers'
import { PushMessageType } from '@/domain/push_message_type'

import { PushNotifier } from './push_notifier'
import { PushRepository } from './push_repository'

const refused = (message: string) => ({ code: 400, success: false, message })
const sender = { uuid: 'a', role: 'cr' } as const

/** A server that gives these answers one after the other, and then agrees to everything. */
function notifierWith(answers: object[], getRegistrationID = async () => 'device') {
  const rawRequest = vi.fn<ApiClient['rawRequest']>(async () => {
    const answer = answers.shift() ?? { code: 200 }
    if (answer instanceof Error) throw answer
    return { statusCode: 200, statusMessage: 'OK', data: answer }
  })
  const repository = new PushRepository(new RequestWrapper(new ApiService({ rawRequest })))
  const receive = vi.fn()
  return { notifier: new PushNotifier(repository, { getRegistrationID, receive }, sender), rawRequest, receive }
}

it('registers the device at each arrival until the server has accepted it', async () => {
  const getRegistrationID = vi.fn(async () => 'device').mockRejectedValueOnce(new Error('not yet'))
  const { notifier, rawRequest, receive } = notifierWith([refused('设备注册失败')], getRegistrationID)
  await notifier.registerDevice()
  expect(rawRequest).not.toHaveBeenCalled()
  await notifier.registerDevice()
  expect(notifier.state.error).toContain('设备注册失败')
  expect(receive, 'who was registered before goes on getting messages').not.toHaveBeenCalled()
  await Promise.all([notifier.registerDevice(), notifier.registerDevice()])
  await notifier.registerDevice()
  expect(rawRequest).toHaveBeenCalledTimes(2)
  expect(rawRequest.mock.lastCall?.[2]).toMatchObject({ data: { ...sender, registration_id: 'device' } })
  expect(receive).toHaveBeenLastCalledWith(true)
  notifier.dispose()
  expect(receive).toHaveBeenLastCalledWith(false)
})

it('registers the device by itself once the line is back, asks more rarely until then, and never after a refusal', async () => {
  vi.useFakeTimers()
  const answers: object[] = Array.from({ length: 50 }, (_, index) => new TransportFailure(index % 2 ? 'timeout' : 'connectionError'))
  const { notifier, rawRequest, receive } = notifierWith(answers)
  await notifier.registerDevice()
  await vi.advanceTimersByTimeAsync(60_000)
  expect(rawRequest).toHaveBeenCalledTimes(3)
  await vi.advanceTimersByTimeAsync(3_600_000)
  const asked = rawRequest.mock.calls.length
  expect(asked).toBeLessThan(20)
  answers.splice(0, Infinity, refused('设备注册失败'))
  await vi.advanceTimersByTimeAsync(3_600_000)
  expect(rawRequest).toHaveBeenCalledTimes(asked + 1)
  await notifier.registerDevice()
  expect(receive).toHaveBeenLastCalledWith(true)
  vi.useRealTimers()
})

it('says once that a server refuses the device, however often its person comes home', async () => {
  const lost = new TransportFailure('connectionError')
  const { notifier } = notifierWith([lost, refused('设备暂时无法注册'), refused('设备仍无法注册')])
  for (let visit = 0; visit < 3; visit++) {
    await notifier.registerDevice()
    await new Promise((resolve) => { setTimeout(resolve) })
  }
  expect(currentAppOverlay().toast.text).toContain('设备暂时无法注册')
})

it('registers nobody who has signed out before the device knew its id', async () => {
  let tell: (id: string) => void = () => {}
  const { notifier, rawRequest } = notifierWith([], () => new Promise((resolve) => { tell = resolve }))
  const registered = notifier.registerDevice()
  notifier.dispose()
  tell('device')
  await registered
  expect(rawRequest).not.toHaveBeenCalled()
})

it('tells of a step in the name of who is signed in, and keeps a refusal to itself', async () => {
  vi.useFakeTimers({ now: new Date('2025-01-02T03:04:05.060+08:00') })
  const { notifier, rawRequest } = notifierWith([refused('订单不存在')])
  await notifier.sendNotification({ orderId: 7, msgType: PushMessageType.crOrderComplete.code })
  vi.useRealTimers()
  expect(rawRequest.mock.lastCall?.[2]?.data).toEqual({
    ...sender, order_id: 7, msg_type: 'cr_order_complete', event_time: '2025-01-02T03:04:05.060',
  })
  expect(notifier.state).toEqual({ isLoading: false, error: 'AppException: 订单不存在' })
  expect(currentAppOverlay().toast.text).not.toContain('订单不存在')
})

it('tells of each step once, in order, as soon as the line is back, whatever the server makes of it', async () => {
  vi.useFakeTimers()
  const lost = () => new TransportFailure('timeout')
  const bad = () => new TransportFailure('badResponse')
  const { notifier, rawRequest } = notifierWith([lost(), lost(), refused('订单已结束'), bad(), bad()])
  const tell = (msgType: string) => notifier.sendNotification({ orderId: 7, msgType })
  await tell('cg_set_out_home')
  await tell('cg_set_out_home')
  await tell('cg_arrived_home')
  await tell('cg_order_complete')
  await vi.advanceTimersByTimeAsync(60_000)
  vi.useRealTimers()
  const told = rawRequest.mock.calls.map(([, , options]) => Object(options?.data).msg_type)
  expect(told).toEqual([
    'cg_set_out_home', 'cg_set_out_home', 'cg_set_out_home', 'cg_arrived_home', 'cg_arrived_home', 'cg_order_complete',
  ])
})
