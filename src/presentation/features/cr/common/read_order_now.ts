import { AppException } from '@/core/network/app_exception'
import { LONG_MS, look } from '@/core/network/look'
import type { CrOrderRepository } from '@/data/cr/order/cr_order_repository'

/**
 * Reads an order just before money moves, and fails if the server doesn't answer within half a minute. A single call may
 * hang, so a second one follows after some seconds. That one may take longer, in case the whole line is slow.
 */
export async function readOrderNow(orders: Pick<CrOrderRepository, 'getOrderDetail'>, orderId: number) {
  const read = () => orders.getOrderDetail(orderId)
  const order = await look(read) ?? await look(read, 2 * LONG_MS)
  if (!order) throw new AppException('网络连接超时，请检查网络后重试')
  return order
}
