import { LoadNotifier } from '@/core/state/load_notifier'
import { notifierProvider } from '@/core/state/provider'
import { cgOrderProgressRepositoryProvider } from '@/data/cg/order_progress/cg_order_progress_repository'

/** The fees that the care receiver has agreed to pay, for the order of the opened page. */
export const cgAuthorizedFeesProvider = notifierProvider((ref, { orderId }: { orderId: string }) => {
  const order = ref.watch(cgOrderProgressRepositoryProvider(Number(orderId)))
  return new LoadNotifier(() => order.getAuthorizedFee())
}, { autoDispose: true })
