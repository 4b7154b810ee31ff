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

/** Changes only the given parts of the profile. */
export function changeCgProfile(store: Store, uuid: string, told: CgProfile): void {
  store.cgProfiles[uuid] = changedProfile(store.cgProfiles[uuid], told)
}

/** In percent. Everything on the caregiver's profile page counts, except the e-mail address, which is optional. */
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

/** An order for now runs from the moment when the caregiver takes it, an appointment from its start. */
export const runningOrderOf = (store: Store, uuid: string) => ordersOf(store, 'cg', uuid).find(({ order }) =>
  order.status === OrderStatus.inProgress.id ||
  (order.status === OrderStatus.accepted.id && typeOf(order) !== OrderType.appointment))
