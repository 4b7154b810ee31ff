import { LoadNotifier } from '@/core/state/load_notifier'
import { notifierProvider } from '@/core/state/provider'
import type { CgOrderDetailResponse } from '@/data/cg/order/cg_order_detail_records'
import { cgOrderRepositoryProvider } from '@/data/cg/order/cg_order_repository'
import { orderMemoryProvider } from '@/presentation/features/cg/common/order_memory'
import type { RouteArgs } from '@/presentation/routes'

export interface CgOrderDetail extends CgOrderDetailResponse {
  /** A fee waits for its answer or its receipts, also after the visit. */
  readonly isFeeOpen: boolean
}

/** The order of one opened page. */
export const cgOrderDetailProvider = notifierProvider((ref, args: RouteArgs<'cg_order_detail'>) => {
  const orderId = Number(args.orderId)
  const orders = ref.watch(cgOrderRepositoryProvider)
  const memory = ref.watch(orderMemoryProvider(orderId))
  return new LoadNotifier<CgOrderDetail>(async () => {
    const order = await orders.getOrderDetail(orderId)
    const { fee = [] } = await memory.read()
    return { ...order, isFeeOpen: fee.length > 0 }
  })
}, { autoDispose: true })
