import { LoadNotifier } from '@/core/state/load_notifier'
import { notifierProvider } from '@/core/state/provider'
import { crOrderRepositoryProvider } from '@/data/cr/order/cr_order_repository'
import { crOrderProgressRepositoryProvider } from '@/data/cr/order_progress/cr_order_progress_repository'
import type { RouteArgs } from '@/presentation/routes'

type Args = RouteArgs<'cr_order_detail'>

export const crOrderDetailProvider = notifierProvider((ref, { orderId }: Args) => {
  const orders = ref.watch(crOrderRepositoryProvider)
  return new LoadNotifier(() => orders.getOrderDetail(Number(orderId)))
}, { autoDispose: true })

/** Whether a request of the caregiver, for a fee or for overtime, is still unanswered after the visit. */
export const crOpenFeeProvider = notifierProvider((ref, { orderId }: Args) => {
  const progress = ref.watch(crOrderProgressRepositoryProvider(Number(orderId)))
  return new LoadNotifier(async () => {
    const { requestingFee, requestingFeeOvertime } = await progress.getOrderProgress()
    return Boolean(requestingFee?.requestId ?? requestingFeeOvertime?.requestId)
  })
}, { autoDispose: true })
