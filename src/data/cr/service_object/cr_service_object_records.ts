import { decimal, flag, list, looseDecimal, nullable, optional, text, whole } from '@/core/wire/readers'
import { type Read, record, type Sent } from '@/core/wire/record'

/** A person for whom services can be booked, with what lists show of them. */
export type FamilyMemberItem = Read<typeof FamilyMemberItem>
export const FamilyMemberItem = record({
  id: optional(whole),
  full_name: optional(text),
  /** What this person is to the one who books. "本人" means that both are the same person. */
  relationships: optional(text),
  is_default: optional(flag),
})

export type CrServiceObjectResponse = Read<typeof CrServiceObjectResponse>
export const CrServiceObjectResponse = record({
  default_member: optional(FamilyMemberItem),
  family_members: optional(list(FamilyMemberItem)),
  my_additions: optional(list(FamilyMemberItem)),
})

export type CrServiceObjectDetailResponse = Read<typeof CrServiceObjectDetailResponse>
export const CrServiceObjectDetailResponse = record({
  id: optional(whole),
  name: optional(text),
  gender: optional(text),
  /** Eight digits: year, month and day. */
  birthday: optional(text),
  /** In kilograms. */
  weight: optional(decimal),
  /** The names of the whole region, not only of the city. Some servers leave it out. */
  city_name: optional(text),
  province_id: optional(whole),
  city_id: optional(whole),
  district_id: optional(whole),
  detail_address: optional(text),
  longitude: looseDecimal,
  latitude: looseDecimal,
  phone_number: optional(text),
  emergency_name: optional(text),
  emergency_phone_number: optional(text),
  set_default: optional(flag),
})

/** Without an id, the server adds a new person. All numbers but the coordinates are sent as text. */
export type CrServiceObjectDetailRequest = Sent<typeof CrServiceObjectDetailRequest>
export const CrServiceObjectDetailRequest = record({
  uuid: text,
  id: optional(text),
  name: optional(text),
  gender: optional(text),
  birthday: optional(text),
  weight: optional(text),
  province_id: optional(text),
  city_id: optional(text),
  district_id: optional(text),
  detail_address: optional(text),
  longitude: nullable(decimal),
  latitude: nullable(decimal),
  phone_number: optional(text),
  emergency_name: optional(text),
  emergency_phone_number: optional(text),
  set_default: optional(flag),
})

export const CrServiceObjectDefaultRequest = record({ uuid: text, id: text })
