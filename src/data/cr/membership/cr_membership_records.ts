import { decimal, list, looseText, optional, text, whole } from '@/core/wire/readers'
import { type Read, record } from '@/core/wire/record'

/** A level that can be bought. Everywhere, a level is the id of a `MembershipType`. */
export type CrMembershipInfoItem = Read<typeof CrMembershipInfoItem>
const CrMembershipInfoItem = record({
  type: optional(whole),
  desc: optional(text),
  /** In yuan for a year. */
  original_price: optional(decimal),
  promotional_price: optional(decimal),
  benefits: optional(list(text)),
})

export type CrMembershipInfoResponse = Read<typeof CrMembershipInfoResponse>
export const CrMembershipInfoResponse = record({
  current_membership: optional(whole),
  list: optional(list(CrMembershipInfoItem)),
})

export type OtherBenefitItem = Read<typeof OtherBenefitItem>
const OtherBenefitItem = record({
  type: optional(whole),
  title: optional(text),
  subtitle: optional(text),
  content: optional(text),
  btn_text: optional(text),
})

/** What a `MembershipBenefit` gives, as far as its kind has each of these. */
export type MembershipBenefitItem = Read<typeof MembershipBenefitItem>
const MembershipBenefitItem = record({
  type: optional(whole),
  label: optional(text),
  title: optional(text),
  content: optional(text),
  recommend_code: optional(text),
  recommend_count: optional(whole),
  upload_volume: optional(text),
  remain_count: optional(whole),
  service_id: optional(whole),
  btn_text: optional(text),
  list: optional(list(OtherBenefitItem)),
})

export type CrMyMembershipResponse = Read<typeof CrMyMembershipResponse>
export const CrMyMembershipResponse = record({
  membership: optional(record({ type: optional(whole), name: optional(text) })),
  list: optional(list(MembershipBenefitItem)),
})

/** The prices stand as the server writes them. */
export type CrMembershipAnnualFeeResponse = Read<typeof CrMembershipAnnualFeeResponse>
export const CrMembershipAnnualFeeResponse = record({
  type: optional(whole),
  desc: optional(text),
  original_price: optional(looseText),
  promotional_price: optional(looseText),
})
