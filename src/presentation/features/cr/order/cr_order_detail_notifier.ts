import { LoadNotifier } from '@/core/state/load_notifier'
import { notifierProvider } from '@/core/state/provider'
import type { CrOrderDetailResponse } from '@/data/cr/order/cr_order_detail_records'
import { crOrderRepositoryProvider } from '@/data/cr/order/cr_order_repository'
import { crOrderProgressRepositoryProvider } from '@/data/cr/order_progress/cr_order_progress_repository'
import { OrderStatus } from '@/domain/order_status'
import { orNothing } from '@/presentation/common/order/running_order_notifier'
import type { RouteArgs } from '@/presentation/routes'

export interface CrOrderDetail extends CrOrderDetailResponse {
  /** The caregiver has paid something that was not answered before the visit ended. */
  readonly isFeeOpen: boolean
}

/** The order of one opened page. */
export const crOrderDetailProvider = notifierProvider((ref, args: RouteArgs<'cr_order_detail'>) => {
  const orderId = Number(args.orderId)
  const orders = ref.watch(crOrderRepositoryProvider)
  const progress = ref.watch(crOrderProgressRepositoryProvider(orderId))
  return new LoadNotifier<CrOrderDetail>(async () => {
    const order = await orders.getOrderDetail(orderId)
    const hasEnded = order.orderStatus === OrderStatus.completed.id
    const { requestingFee, requestingFeeOvertime } = (hasEnded && await orNothing(progress.getOrderProgress())) || {}
    return { ...order, isFeeOpen: Boolean(requestingFee?.requestId ?? requestingFeeOvertime?.requestId) }
  })
}, { autoDispose: true })
