import { flag, list, optional, text, whole } from '@/core/wire/readers'
import { type Read, record, type Sent } from '@/core/wire/record'
import { MedicalHistory } from '@/data/cr/health/cr_health_records'

/** `share_my_record`: the person shows the member their health records. The other one: they want to see the member's. */
const sharing = { share_my_record: optional(flag), share_family_member_record: optional(flag) }

export type FamilyMemberItem = Read<typeof FamilyMemberItem>
export const FamilyMemberItem = record({
  id: optional(whole),
  name: optional(text),
  relationship: optional(text),
  ...sharing,
})

export type FamilyMemberResponse = Read<typeof FamilyMemberResponse>
export const FamilyMemberResponse = record({
  /** How many family members a person may add; 0 means any number. */
  limit: optional(whole),
  my_family_member: optional(record({ count: optional(whole), list: optional(list(FamilyMemberItem)) })),
})

export type FamilyMemberDetailResponse = Read<typeof FamilyMemberDetailResponse>
export const FamilyMemberDetailResponse = record({
  id: optional(whole),
  name: optional(text),
  birthday: optional(text),
  phone_number: optional(text),
  relationship: optional(text),
  ...sharing,
  /** The health records that the member shares with the person. */
  family_member_record_list: optional(list(MedicalHistory)),
})

/** Without an id, the server adds a new family member. */
export type FamilyMemberRequest = Sent<typeof FamilyMemberRequest>
export const FamilyMemberRequest = record({
  uuid: text,
  id: optional(whole),
  name: text,
  birthday: text,
  phone_number: text,
  relationship: text,
  share_my_record: flag,
  share_family_member_record: flag,
})
