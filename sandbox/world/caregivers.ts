import { OrderStatus } from '@/domain/order_status'
import { OrderType } from '@/domain/order_type'

import { beginner, type Caregiver } from '../scene/caregivers'
import type { Store } from '../space'
import { typeOf } from './booking'
import { ordersOf } from './orders'

/** Whoever has just signed up is a beginner. */
export function caregiverAt(store: Store, uuid: string): Caregiver {
  return store.caregivers[uuid] ??= structuredClone(beginner)
}

export const isCertified = ({ tasks }: Caregiver) => Object.values(tasks).every((score) => score === 100)

/** The order taken last comes first. */
export const takenBy = (store: Store, uuid: string) => ordersOf(store, 'cg', uuid)
  .toSorted((one, other) => (other.order.taken_at ?? '').localeCompare(one.order.taken_at ?? ''))

/** One for now runs from the moment it is taken, an appointment from its start. */
export const runningOrderOf = (store: Store, uuid: string) => ordersOf(store, 'cg', uuid).find(({ order }) =>
  order.status === OrderStatus.inProgress.id ||
  (order.status === OrderStatus.accepted.id && typeOf(order) !== OrderType.appointment))
