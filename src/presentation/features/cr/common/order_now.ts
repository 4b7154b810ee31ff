import { AppException } from '@/core/network/app_exception'
import { LONG_MS, look } from '@/core/network/look'
import type { CrOrderRepository } from '@/data/cr/order/cr_order_repository'

/** For what moves money: nobody goes on before the server has said how the order stands, nor waits a minute for that. */
export async function orderNow(orders: Pick<CrOrderRepository, 'getOrderDetail'>, orderId: number) {
  const order = await look(() => orders.getOrderDetail(orderId), LONG_MS)
  if (!order) throw new AppException('网络连接超时，请检查网络后重试')
  return order
}
