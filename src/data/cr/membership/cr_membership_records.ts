import { decimal, list, looseText, optional, text, whole } from '@/core/wire/readers'
import { type Read, record } from '@/core/wire/record'

/** A membership level that can be bought. `type`, like `current_membership` below, is the id of a `MembershipType`. */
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

/** One benefit of a membership. `type` is the id of a `MembershipBenefit`, which decides what else is there. */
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

/** The prices are texts, to be shown as the server writes them. */
export type CrMembershipAnnualFeeResponse = Read<typeof CrMembershipAnnualFeeResponse>
export const CrMembershipAnnualFeeResponse = record({
  type: optional(whole),
  desc: optional(text),
  original_price: optional(looseText),
  promotional_price: optional(looseText),
})
