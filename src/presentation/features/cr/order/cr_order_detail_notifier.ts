import { LoadNotifier } from '@/core/state/load_notifier'
import { notifierProvider } from '@/core/state/provider'
import { crOrderRepositoryProvider } from '@/data/cr/order/cr_order_repository'
import type { RouteArgs } from '@/presentation/routes'

/** The order of one opened page. */
export const crOrderDetailProvider = notifierProvider((ref, { orderId }: RouteArgs<'cr_order_detail'>) => {
  const orders = ref.watch(crOrderRepositoryProvider)
  return new LoadNotifier(() => orders.getOrderDetail(Number(orderId)))
}, { autoDispose: true })
