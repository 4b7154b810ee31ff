import { valueProvider } from '@/core/state/provider'
import { useScope, useWatch } from '@/core/state/react'
import { isOver, OrderStatus } from '@/domain/order_status'

/** The new status of each order that was paid or cancelled on this phone, by order id. */
const knownStatusProvider = valueProvider<Readonly<Record<number, OrderStatus | undefined>>>({})

/** By then, the lists have been read again. If the server still waits for the payment, it has never received one. */
const REMEMBER_PAID_MS = 60_000

export function useRememberStatus() {
  const scope = useScope()
  return (orderId: number, status: OrderStatus) => {
    const remember = (known?: OrderStatus) =>
      scope.set(knownStatusProvider, { ...scope.read(knownStatusProvider), [orderId]: known })
    remember(status)
    if (status !== OrderStatus.cancelled) {
      setTimeout(() => scope.read(knownStatusProvider)[orderId] === status && remember(), REMEMBER_PAID_MS)
    }
  }
}

/**
 * The new status of an order that was paid or cancelled on this phone, while `read`, the status that a page has from the
 * server, is still the old one. Otherwise `null`. On a slow line, it takes a while until a list is read again.
 */
export function useKnownStatus(orderId: number, read: number | null | undefined): OrderStatus | null {
  const known = useWatch(knownStatusProvider, (all) => all[orderId])
  const isLate = known === OrderStatus.cancelled ? !isOver(read ?? 0) : read === OrderStatus.pendingPayment.id
  return known && isLate ? known : null
}
