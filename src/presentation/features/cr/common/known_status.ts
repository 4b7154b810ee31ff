import { valueProvider } from '@/core/state/provider'
import { useScope, useWatch } from '@/core/state/react'
import { isOver, OrderStatus } from '@/domain/order_status'

/** How orders stand since they were paid or cancelled on this phone, by id. */
const knownStatusProvider = valueProvider<Readonly<Record<number, OrderStatus | undefined>>>({})

/** Until then everything has been read again. A server that still waits for the payment never got it. */
const LATE_MS = 60_000

export function useRememberStatus() {
  const scope = useScope()
  return (orderId: number, status: OrderStatus) => {
    const remember = (known?: OrderStatus) =>
      scope.set(knownStatusProvider, { ...scope.read(knownStatusProvider), [orderId]: known })
    remember(status)
    if (status !== OrderStatus.cancelled) {
      setTimeout(() => scope.read(knownStatusProvider)[orderId] === status && remember(), LATE_MS)
    }
  }
}

/** Where an order was read before it was paid or cancelled here: how it stands now. On a slow line, lists learn that late. */
export function useKnownStatus(orderId: number, read: number | null | undefined): OrderStatus | null {
  const known = useWatch(knownStatusProvider, (all) => all[orderId])
  const isLate = known === OrderStatus.cancelled ? !isOver(read ?? 0) : read === OrderStatus.pendingPayment.id
  return known && isLate ? known : null
}
