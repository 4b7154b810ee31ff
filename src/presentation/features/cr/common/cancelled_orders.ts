import { valueProvider } from '@/core/state/provider'
import { useWatch } from '@/core/state/react'
import { isOver } from '@/domain/order_status'

/** Ids of orders that were cancelled on this phone, for what was read before: on a slow line it learns it late. */
export const cancelledOrdersProvider = valueProvider<readonly number[]>([])

/** Whether an order has been cancelled here since it was read with this status. */
export function useCancelledSince(orderId: number, status: number | null | undefined): boolean {
  const isCancelled = useWatch(cancelledOrdersProvider, (ids) => ids.includes(orderId))
  return isCancelled && !isOver(status ?? 0)
}
