import type { Wire } from '@/core/wire/record'
import type {
  CrServiceObjectDefaultRequest, CrServiceObjectDetailRequest, CrServiceObjectDetailResponse, CrServiceObjectResponse,
  FamilyMemberItem,
} from '@/data/cr/service_object/cr_service_object_records'

import { type Call, type Endpoint, Refusal } from '../endpoint'
import type { Person } from '../scene/people'
import type { Store } from '../space'
import { newPersonId } from '../world/care_receivers'

const PATH = '/api/v1/cr/user/service_object'

function personOf({ people }: Store, uuid: string, id: string | null | undefined): Person {
  const person = people[uuid]?.[id ?? '']
  if (!person) throw new Refusal('服务对象不存在')
  return person
}

function setDefault({ people }: Store, uuid: string, chosen: Person): void {
  for (const person of Object.values(people[uuid] ?? {})) person.is_default = person === chosen
}

const item = ([id, { full_name, relationships, is_default }]: [string, Person]): Wire<typeof FamilyMemberItem> =>
  ({ id: Number(id), full_name, relationships, is_default: is_default ?? false })

const numberOf = (text: string | null | undefined) => (text ? Number(text) : undefined)

export const people: Endpoint[] = [
  {
    method: 'GET', path: PATH, servers: ['cr'],
    answer({ store, me }): Wire<typeof CrServiceObjectResponse> {
      const all = Object.entries(store.people[me.uuid] ?? {})
      const found = all.find(([, { is_default }]) => is_default)
      return {
        default_member: found && item(found),
        family_members: all.filter(([, { kind }]) => kind === 'family').map(item),
        my_additions: all.filter(([, { kind }]) => kind === 'added').map(item),
      }
    },
  },
  {
    method: 'GET', path: `${PATH}/detail`, servers: ['cr'],
    answer({ store, me, query }): Wire<typeof CrServiceObjectDetailResponse> {
      const person = personOf(store, me.uuid, query.id)
      return {
        id: Number(query.id),
        name: person.full_name,
        gender: person.gender,
        birthday: person.birthday,
        weight: person.weight_kg,
        province_id: person.province_id,
        city_id: person.city_id,
        district_id: person.district_id,
        detail_address: person.address_detail,
        longitude: person.longitude,
        latitude: person.latitude,
        phone_number: person.phone,
        emergency_name: person.emergency_contact_name,
        emergency_phone_number: person.emergency_contact_phone,
        set_default: person.is_default ?? false,
      }
    },
  },
  {
    method: 'POST', path: `${PATH}/detail`, servers: ['cr'], message: '保存成功',
    answer({ store, me, body }: Call<Wire<typeof CrServiceObjectDetailRequest>>) {
      const mine = store.people[me.uuid] ??= {}
      const id = body.id ?? String(newPersonId(store))
      const person = {
        ...body.id ? personOf(store, me.uuid, id) : { kind: 'added' as const },
        full_name: body.name ?? '',
        gender: body.gender ?? undefined,
        birthday: body.birthday ?? undefined,
        weight_kg: numberOf(body.weight),
        // If the app sends no region, the known one stays. A municipality has no city.
        ...body.province_id && {
          province_id: Number(body.province_id), city_id: numberOf(body.city_id), district_id: numberOf(body.district_id),
        },
        address_detail: body.detail_address ?? undefined,
        latitude: body.latitude ?? undefined,
        longitude: body.longitude ?? undefined,
        phone: body.phone_number ?? undefined,
        emergency_contact_name: body.emergency_name ?? undefined,
        emergency_contact_phone: body.emergency_phone_number ?? undefined,
        is_default: body.set_default ?? false,
      }
      mine[id] = person
      if (person.is_default) setDefault(store, me.uuid, person)
    },
  },
  {
    method: 'POST', path: `${PATH}/default`, servers: ['cr'], message: '设置成功',
    answer: ({ store, me, body }: Call<Wire<typeof CrServiceObjectDefaultRequest>>) =>
      setDefault(store, me.uuid, personOf(store, me.uuid, body.id)),
  },
  {
    method: 'DELETE', path: PATH, servers: ['cr'], message: '删除成功',
    answer({ store, me, body }: Call<Wire<typeof CrServiceObjectDefaultRequest>>) {
      personOf(store, me.uuid, body.id)
      delete store.people[me.uuid]?.[body.id]
    },
  },
]
