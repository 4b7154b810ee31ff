import { decimal, flag, list, looseDecimal, optional, text, whole } from '@/core/wire/readers'
import { type Read, record } from '@/core/wire/record'

export type Hospital = Read<typeof Hospital>
export const Hospital = record({ hospital_name: text, hospital_id: whole })

/** The offer that the caregiver fetches the care receiver from home and brings them back. */
const TransportationHome = record({ title: text, introduction: text, note: text, price: decimal })

/** A way to pay for the order. `payment_type` 2 is Alipay. */
export type PaymentOption = Read<typeof PaymentOption>
export const PaymentOption = record({
  payment_id: whole,
  payment_type: whole,
  payment_name: text,
  need_password: optional(flag),
})

/** A place, by the names and ids of its regions. A place that was found by the phone's position has no ids. */
export const placeFields = {
  cr_province_name: optional(text),
  cr_province_id: optional(whole),
  cr_city_name: optional(text),
  cr_city_id: optional(whole),
  cr_district_name: optional(text),
  cr_district_id: optional(whole),
  cr_detail_address: optional(text),
}

/** A person for whom services can be booked, and where they live. */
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
  /** Paid for during the visit, when the care receiver agrees to the cost, and not with the order. */
  need_request: flag,
})

export type CheckOption = Read<typeof CheckOption>
export const CheckOption = record({
  check_id: whole,
  check_name: text,
  check_note: optional(text),
  /** Whether the person may type more about this option. */
  check_more: flag,
  check_children: optional(list(record({
    child_id: whole,
    child_name: text,
    child_note: optional(text),
    child_more: flag,
  }))),
})

/** `care_price` is for one day, like the prices of activities and periods below. */
const DailyCareOption = record({ care_id: whole, care_name: text, care_price: decimal, care_note: text })

const DailyActivityOption = record({
  activity_id: whole,
  activity_name: text,
  activity_price: decimal,
  activity_note: text,
})

/** How long the service lasts each day. For a bath, the kind of bath. */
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

const DailyServiceType = record({ type_id: whole, type_name: text })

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
  /** The extra price of an hour at night. */
  night_unit_price: looseDecimal,
  /** How many free visits and accompaniments the membership has left. */
  home_visit_remaining: optional(whole),
  checkup_accompany_remaining: optional(whole),
  show_ai_assistant: optional(flag),
  transportation_home: optional(TransportationHome),
  payment_options: list(PaymentOption),
  care_receivers: list(CareReceiver),
  /** A single hospital, in spite of the name. */
  recent_used_hospitals: optional(Hospital),
  ancillary_options: optional(list(AncillaryOption)),
  check_options: optional(list(CheckOption)),
  daily_care_options: optional(list(DailyCareOption)),
  daily_activity_options: optional(list(DailyActivityOption)),
  daily_service_periods: optional(list(DailyServicePeriod)),
  bath_type: optional(list(record({ type_id: whole, type_name: text, type_price: decimal }))),
  /** At home or in a hospital. Without any of them, the form doesn't ask where the service takes place. */
  daily_service_type: optional(list(DailyServiceType)),
  /** The money from promotions that the care receiver may use for an order. */
  discount_balance: optional(decimal),
})
