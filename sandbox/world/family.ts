import { Refusal } from '../endpoint'
import type { Person } from '../scene/people'
import type { Store } from '../space'
import { SELF } from './care_receivers'

/** With their ids. The account's owner is among the same people, but is no family member. */
export const familyOf = ({ people }: Store, uuid: string): [string, Person][] =>
  Object.entries(people[uuid] ?? {}).filter(([, { kind, relationships }]) => kind === 'family' && relationships !== SELF)

export function memberAt(store: Store, uuid: string, id: string | number | undefined): Person {
  const [, member] = familyOf(store, uuid).find(([known]) => known === String(id)) ?? []
  if (!member) throw new Refusal('家庭成员不存在')
  return member
}

/** The family member's own account, found by their phone number, if there is one. */
export const accountOf = ({ accounts }: Store, { phone }: Person) =>
  Object.values(accounts).find((account) => account.phone === `+86${phone}`)

export const sharesRecords = (store: Store, owner: string, reader: string): boolean =>
  familyOf(store, owner).some(([, member]) => member.share_my_record && accountOf(store, member)?.uuid === reader)
