import { valueProvider } from '@/core/state/provider'
import { useScope, useWatch } from '@/core/state/react'
import { isOver, OrderStatus } from '@/domain/order_status'

/** How orders stand since they were paid or cancelled on this phone, by id. */
const knownStatusProvider = valueProvider<Readonly<Record<number, OrderStatus>>>({})

export function useRememberStatus() {
  const scope = useScope()
  return (orderId: number, status: OrderStatus) =>
    scope.set(knownStatusProvider, { ...scope.read(knownStatusProvider), [orderId]: status })
}

/** Where an order was read before it was paid or cancelled here: how it stands now. On a slow line, lists learn that late. */
export function useKnownStatus(orderId: number, read: number | null | undefined): OrderStatus | null {
  const known = useWatch(knownStatusProvider, (all) => all[orderId])
  const isLate = known === OrderStatus.cancelled ? !isOver(read ?? 0) : read === OrderStatus.pendingPayment.id
  return known && isLate ? known : null
}
