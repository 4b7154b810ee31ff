import { LoadNotifier } from '@/core/state/load_notifier'
import { notifierProvider } from '@/core/state/provider'
import { cgOrderRepositoryProvider } from '@/data/cg/order/cg_order_repository'
import type { RouteArgs } from '@/presentation/routes'

/** The order of one opened page. */
export const cgOrderDetailProvider = notifierProvider((ref, { orderId }: RouteArgs<'cg_order_detail'>) => {
  const orders = ref.watch(cgOrderRepositoryProvider)
  return new LoadNotifier(() => orders.getOrderDetail(Number(orderId)))
}, { autoDispose: true })
