import { decimal, flag, list, looseDecimal, optional, text, whole } from '@/core/wire/readers'
import { type Read, record } from '@/core/wire/record'

export type Hospital = Read<typeof Hospital>
export const Hospital = record({ hospital_name: text, hospital_id: whole })

/** Being fetched from home and brought back. */
const TransportationHome = record({ title: text, introduction: text, note: text, price: decimal })

/** Type 2 is paid in Alipay. */
export type PaymentOption = Read<typeof PaymentOption>
export const PaymentOption = record({
  payment_id: whole,
  payment_type: whole,
  payment_name: text,
  need_password: optional(flag),
})

/** A place in words and by the ids of its regions. One that the phone found has no ids. */
export const placeFields = {
  cr_province_name: optional(text),
  cr_province_id: optional(whole),
  cr_city_name: optional(text),
  cr_city_id: optional(whole),
  cr_district_name: optional(text),
  cr_district_id: optional(whole),
  cr_detail_address: optional(text),
}

/** Somebody for whom services are booked, and where they live. */
export type CareReceiver = Read<typeof CareReceiver>
export const CareReceiver = record({
  cr_name: text,
  cr_phone_number: optional(text),
  cr_id: whole,
  default: flag,
  ...placeFields,
  cr_address_latitude: looseDecimal,
  cr_address_longitude: looseDecimal,
})

export type AncillaryOption = Read<typeof AncillaryOption>
export const AncillaryOption = record({
  ancillary_id: whole,
  ancillary_name: text,
  price: decimal,
  introduction: text,
  /** Paid for during the service, by consent, and not with the order. */
  need_request: flag,
})

export type CheckOption = Read<typeof CheckOption>
export const CheckOption = record({
  check_id: whole,
  check_name: text,
  check_note: optional(text),
  /** Whether texts may be added. */
  check_more: flag,
  check_children: optional(list(record({
    child_id: whole,
    child_name: text,
    child_note: optional(text),
    child_more: flag,
  }))),
})

/** Prices of care, activities and periods are by the day. */
export type DailyCareOption = Read<typeof DailyCareOption>
export const DailyCareOption = record({ care_id: whole, care_name: text, care_price: decimal, care_note: text })

export type DailyActivityOption = Read<typeof DailyActivityOption>
export const DailyActivityOption = record({
  activity_id: whole,
  activity_name: text,
  activity_price: decimal,
  activity_note: text,
})

/** How long the service lasts each day; for a bath, its kind. */
export type DailyServicePeriod = Read<typeof DailyServicePeriod>
export const DailyServicePeriod = record({
  period_id: whole,
  period_name: text,
  period_price: decimal,
  period_note: optional(text),
  period_hours: optional(whole),
  period_require_note: optional(text),
  require_options: optional(list(record({ period_id: whole, period_name: text }))),
})

export type DailyServiceType = Read<typeof DailyServiceType>
export const DailyServiceType = record({ type_id: whole, type_name: text })

/** What can be chosen for one service, and for whom. */
export type CrOrderInfoResponse = Read<typeof CrOrderInfoResponse>
export const CrOrderInfoResponse = record({
  /** The id of a `ServiceType`. */
  service_id: whole,
  service_name: text,
  unit: text,
  /** The label of a `MembershipType`. */
  membership: text,
  price: decimal,
  membership_price: decimal,
  /** What an hour of the night costs besides. */
  night_unit_price: looseDecimal,
  /** Free uses that are left. */
  home_visit_remaining: optional(whole),
  checkup_accompany_remaining: optional(whole),
  show_ai_assistant: optional(flag),
  transportation_home: optional(TransportationHome),
  payment_options: list(PaymentOption),
  care_receivers: list(CareReceiver),
  /** A single one, for all its name. */
  recent_used_hospitals: optional(Hospital),
  ancillary_options: optional(list(AncillaryOption)),
  check_options: optional(list(CheckOption)),
  daily_care_options: optional(list(DailyCareOption)),
  daily_activity_options: optional(list(DailyActivityOption)),
  daily_service_periods: optional(list(DailyServicePeriod)),
  bath_type: optional(list(record({ type_id: whole, type_name: text, type_price: decimal }))),
  /** Without any, the form has no section for the place. */
  daily_service_type: optional(list(DailyServiceType)),
  /** What an order may use of what promotions have brought. */
  discount_balance: optional(decimal),
})
