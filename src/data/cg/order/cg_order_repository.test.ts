import { expect, it, vi } from 'vitest'

import { ApiService } from '@/core/network/api_service'
import { TransportFailure } from '@/core/network/app_exception'
import { RequestWrapper } from '@/core/network/request_wrapper'
import { OrderTab } from '@/domain/order_type'

import { CgOrderRepository } from './cg_order_repository'

const order = { order_id: 7, order_type: '即时订单', service_name: '洗澡助浴', price: 168, distance_m: 900 }
const page = (length: number) => Array.from({ length }, () => order)

/** A server that always gives this answer. */
function ordersWith(data: unknown) {
  const rawRequest = vi.fn(async () => ({ statusCode: 200, statusMessage: 'OK', data }))
  return { rawRequest, orders: new CgOrderRepository(new RequestWrapper(new ApiService({ rawRequest })), 'anna') }
}
const found = (data: unknown) => ({ code: 200, success: true, message: '操作成功', data })

it.each([
  ['a full page', page(20), 20, true],
  ['a full page with an order that can’t be read', [...page(19), { ...order, price: '168' }], 19, true],
  ['a full page that comes with its total', { total: 45, data: page(20) }, 20, true],
  ['the last page', page(19), 19, false],
  ['nothing', null, 0, false],
  ['a total without a list', { total: 40 }, 0, false],
])('%s of the market', async (_, orders, length, hasMore) => {
  const { orders: repository, rawRequest } = ordersWith(found(orders))
  const answer = await repository.getNearbyOrders(OrderTab.appointment, 2, { latitude: 31, longitude: 118.77 })
  expect(answer).toMatchObject({ hasMore, items: { length } })
  expect(rawRequest).toHaveBeenCalledWith('GET', '/api/v1/orders/cg/nearby', { queryParameters: {
    uuid: 'anna', lat: '31.0', lon: '118.77', radius: 100_000, pageIndex: 2, pageCount: 20, type: 2,
  } })
})

it('a refused market is no empty one', async () => {
  const { orders } = ordersWith({ code: 400, success: false, message: '系统维护中' })
  await expect(orders.getNearbyOrders(OrderTab.instant, 1, { latitude: 31, longitude: 118 })).rejects.toThrow('系统维护中')
})

it('whoever has taken no order yet has an empty list, also where only its total comes', async () => {
  expect(await ordersWith(found({ total: 0 })).orders.getMyOrders(1)).toEqual({ items: [], hasMore: false })
})

it('tells a lost order from one whose fate is open', async () => {
  const take = (answer: unknown) => ordersWith(answer).orders.takeOrder(7)
  expect(await take(found({ message: '接单成功', order_id: 7, take_status: true }))).toBe(true)
  expect(await take(found({ message: '接单失败', order_id: 7, take_status: false }))).toBe(false)
  const refused = await take({ code: 400, success: false, message: '订单已被接走' }).catch((error: unknown) => error)
  expect(refused).toMatchObject({ message: '订单已被接走' })
  expect(refused).not.toBeInstanceOf(TransportFailure)
  for (const unclear of [null, '<html>', found(null), found({ take_status: 'yes' })]) {
    await expect(take(unclear)).rejects.toBeInstanceOf(TransportFailure)
  }
})

it('settings that the server refuses are not saved', async () => {
  const { orders } = ordersWith({ code: 400, success: false, message: '请至少选择一项服务' })
  await expect(orders.updateOrderSettings([{ settingId: 1, selectedItemIds: [] }])).rejects.toThrow('请至少选择一项服务')
})
