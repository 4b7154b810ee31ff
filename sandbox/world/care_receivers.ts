import type { Account } from '../scene/accounts'
import type { CrProfile } from '../scene/cr_profiles'
import type { Person } from '../scene/people'
import type { Store } from '../space'
import { changedProfile } from './profiles'

export const SELF = '本人'

/** Unique among the people of all accounts. */
export const newPersonId = ({ people }: Store): number =>
  Math.max(0, ...Object.values(people).flatMap((mine) => Object.keys(mine).map(Number))) + 1

/** Changes only the given parts. Care receivers also book for themselves, so the people they book for include them. */
export function changeCrProfile(store: Store, { uuid, phone }: Account, told: CrProfile = {}): void {
  const { name = '', weight, ...profile } = store.crProfiles[uuid] = changedProfile(store.crProfiles[uuid], told)
  const people = store.people[uuid] ??= {}
  const [id, known] = Object.entries(people).find(([, { relationships }]) => relationships === SELF)
    ?? [newPersonId(store), { is_default: Object.keys(people).length === 0 }]
  people[id] = {
    ...known,
    kind: 'family',
    relationships: SELF,
    full_name: name,
    phone: phone.replace('+86', ''),
    gender: profile.gender,
    birthday: profile.birthday,
    weight_kg: weight ? Number(weight) : undefined,
    province_id: profile.province_id,
    city_id: profile.city_id,
    district_id: profile.district_id,
    address_detail: profile.address_detail,
    latitude: profile.latitude,
    longitude: profile.longitude,
    emergency_contact_name: profile.emergency_contact_name,
    emergency_contact_phone: profile.emergency_contact_phone,
  } satisfies Person
}
