import { OrderStatus } from '@/domain/order_status'
import { OrderType } from '@/domain/order_type'

import { beginner, type Caregiver } from '../scene/caregivers'
import type { CgProfile } from '../scene/cg_profiles'
import type { Store } from '../space'
import { typeOf } from './booking'
import { certificationOf } from './learning'
import { ordersOf } from './orders'
import { changedProfile } from './profiles'

export function caregiverAt(store: Store, uuid: string): Caregiver {
  return store.caregivers[uuid] ??= structuredClone(beginner)
}

/** Changes only what is given. */
export function tellOf(store: Store, uuid: string, told: CgProfile): void {
  store.cgProfiles[uuid] = changedProfile(store.cgProfiles[uuid], told)
}

/** In percent: all that their profile page shows, but for the e-mail address, which nobody has to have. */
function completenessOf(store: Store, uuid: string): number {
  const profile = store.cgProfiles[uuid] ?? {}
  const parts = [
    profile.avatar, profile.name, profile.gender, profile.birthday, profile.height_cm, profile.weight_kg,
    store.accounts[uuid]?.phone, profile.address_detail, profile.emergency_contact_name, profile.emergency_contact_phone,
  ]
  return parts.filter(Boolean).length / parts.length * 100
}

export const tasksOf = (store: Store, uuid: string): Record<string, number> => ({
  1: completenessOf(store, uuid),
  2: certificationOf(store, uuid),
  3: store.cgProfiles[uuid]?.service_ids?.length ? 100 : 0,
  ...caregiverAt(store, uuid).tasks,
})

export const isCertified = (store: Store, uuid: string) =>
  Object.values(tasksOf(store, uuid)).every((score) => score === 100)

/** The order taken last comes first. */
export const takenBy = (store: Store, uuid: string) => ordersOf(store, 'cg', uuid)
  .toSorted((one, other) => (other.order.taken_at ?? '').localeCompare(one.order.taken_at ?? ''))

/** One for now runs from the moment it is taken, an appointment from its start. */
export const runningOrderOf = (store: Store, uuid: string) => ordersOf(store, 'cg', uuid).find(({ order }) =>
  order.status === OrderStatus.inProgress.id ||
  (order.status === OrderStatus.accepted.id && typeOf(order) !== OrderType.appointment))
