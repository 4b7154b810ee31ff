import { formattedYMDTime } from '@/core/utils/date_texts'
import type { Wire } from '@/core/wire/record'
import type {
  FamilyMemberDetailResponse, FamilyMemberItem, FamilyMemberRequest, FamilyMemberResponse,
} from '@/data/cr/family/cr_family_member_records'

import { type Call, type Endpoint, Refusal } from '../endpoint'
import { membershipLevels } from '../scene/membership_levels'
import type { Person } from '../scene/people'
import type { Store } from '../space'
import { newPersonId, SELF } from '../world/care_receivers'
import { accountOf, familyOf, memberAt, sharesRecords } from '../world/family'
import { recordsOf } from '../world/medical_records'
import { membershipLevelOf } from '../world/memberships'

const PATH = '/api/v1/register/profile/cr/user/family_member'

/** How many family members an account may have. Without a membership it is as many as with the free one. */
const limitOf = (store: Store, uuid: string) => (membershipLevels[membershipLevelOf(store, uuid)] ?? membershipLevels[1]!).family

const item = (id: string | number, { full_name, relationships, share_my_record, share_family_member_record }: Person):
  Wire<typeof FamilyMemberItem> =>
  ({ id: Number(id), name: full_name, relationship: relationships, share_my_record, share_family_member_record })

function detail(store: Store, uuid: string, id: string | number): Wire<typeof FamilyMemberDetailResponse> {
  const member = memberAt(store, uuid, id)
  const owner = accountOf(store, member)?.uuid
  const isShared = member.share_family_member_record && owner && sharesRecords(store, owner, uuid)
  return {
    ...item(id, member),
    birthday: formattedYMDTime(member.birthday) || member.birthday,
    phone_number: member.phone,
    family_member_record_list: isShared
      ? recordsOf(store, owner).map(({ id, record: { title, date } }) => ({ id, title, date })) : [],
  }
}

export const crFamily: Endpoint[] = [
  {
    method: 'GET', path: PATH, servers: ['cr'],
    answer({ store, me }): Wire<typeof FamilyMemberResponse> {
      const list = familyOf(store, me.uuid).map(([id, member]) => item(id, member))
      return { limit: limitOf(store, me.uuid), my_family_member: { count: list.length, list } }
    },
  },
  {
    method: 'GET', path: `${PATH}/detail`, servers: ['cr'],
    answer: ({ store, me, query }) => detail(store, me.uuid, query.id ?? ''),
  },
  {
    method: 'POST', path: PATH, servers: ['cr'], message: '保存成功',
    answer({ store, me, body }: Call<Wire<typeof FamilyMemberRequest>>) {
      const { name, birthday, phone_number, relationship, share_my_record, share_family_member_record } = body
      if (relationship === SELF) throw new Refusal('不能添加本人为家庭成员')
      if (!body.id && familyOf(store, me.uuid).length >= limitOf(store, me.uuid)) throw new Refusal('家庭成员人数已达上限')
      const id = body.id || newPersonId(store)
      const mine = store.people[me.uuid] ??= {}
      mine[id] = {
        ...body.id ? memberAt(store, me.uuid, id) : { kind: 'family' as const },
        full_name: name, relationships: relationship, phone: phone_number, birthday: birthday.replaceAll('-', ''),
        share_my_record, share_family_member_record,
      }
      return detail(store, me.uuid, id)
    },
  },
  {
    method: 'DELETE', path: PATH, servers: ['cr'], message: '删除成功',
    answer({ store, me, query }) {
      memberAt(store, me.uuid, query.id)
      delete store.people[me.uuid]?.[query.id ?? '']
    },
  },
]
