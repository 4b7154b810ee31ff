import { AppException } from '@/core/network/app_exception'
import { LONG_MS, look } from '@/core/network/look'
import type { CrOrderRepository } from '@/data/cr/order/cr_order_repository'

/**
 * For what moves money: nobody goes on before the server has said how the order stands, nor waits a minute for that. One
 * call may hang, and the next not; where all are slow, the second has the time.
 */
export async function orderNow(orders: Pick<CrOrderRepository, 'getOrderDetail'>, orderId: number) {
  const read = () => orders.getOrderDetail(orderId)
  const order = await look(read) ?? await look(read, 2 * LONG_MS)
  if (!order) throw new AppException('网络连接超时，请检查网络后重试')
  return order
}
