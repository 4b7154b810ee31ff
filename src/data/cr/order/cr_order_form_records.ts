import { decimal, flag, lenient, list, optional, text, whole } from '@/core/wire/readers'
import { type Read, record, type Sent } from '@/core/wire/record'

import { placeFields } from './cr_order_info_records'

/** One priced choice: by the order for an ancillary service, by the day for everything else. */
export type SubmitOption = Read<typeof SubmitOption>
export const SubmitOption = record({ id: whole, price: decimal })

/** A check option or one of its children, with what was typed for it. */
export type CheckOptionInfo = Read<typeof CheckOptionInfo>
export const CheckOptionInfo = record({ check_id: whole, check_more_info: optional(list(text)) })

/** What the form reckons with. */
export type PriceRelatedInfo = Read<typeof PriceRelatedInfo>
export const PriceRelatedInfo = record({
  total_price: optional(decimal),
  transportation_home_price: optional(decimal),
  /** Without those that are paid for later, by consent. */
  ancillary_options: optional(list(SubmitOption)),
  daily_activity_options: optional(list(SubmitOption)),
  daily_care_options: optional(list(SubmitOption)),
  daily_service_period: optional(list(SubmitOption)),
  service_price: optional(decimal),
  /** Whether the price for members holds. */
  membership_price: optional(flag),
  discount_used: optional(decimal),
})

/** What is booked. The preview of its price and the order itself are asked for with the same body. */
export type CrOrderSubmitRequest = Sent<typeof CrOrderSubmitRequest>
export const CrOrderSubmitRequest = record({
  uuid: optional(text),
  /** The id of a `ServiceType`. */
  service_id: optional(whole),
  /** The ids of a `RegistrationType` and a `TransportationHomeType`. */
  registration_type_id: optional(whole),
  transportation_home_type_id: optional(whole),
  hospital_id: optional(whole),
  /** The department. */
  subject_name: optional(text),
  checkup_accompany_used: optional(flag),
  home_visit_used: optional(flag),
  condition_description: optional(text),
  /** 1: at once, 2: by appointment. */
  service_start_type_id: optional(whole),
  /** Dates are "yyyy-MM-dd", times "HH:mm", and both together have a blank between them. */
  service_start_date_time: optional(text),
  service_end_date_time: optional(text),
  daily_start_time: optional(text),
  daily_end_time: optional(text),
  service_start_date: optional(text),
  service_end_date: optional(text),
  daily_hours: optional(whole),
  service_days: optional(whole),
  payment_id: optional(whole),
  payment_type: optional(whole),
  surgery_name: optional(text),
  surgery_position: optional(text),
  ancillary_option_ids: optional(list(whole)),
  cr_id: optional(whole),
  bath_type_id: optional(whole),
  /** At home or in a hospital. */
  daily_service_type_id: optional(whole),
  known_diseases: optional(list(text)),
  check_options: optional(list(CheckOptionInfo)),
  daily_activity_option_ids: optional(list(whole)),
  daily_care_option_ids: optional(list(whole)),
  extra_care_info: optional(text),
  /** A single one, for all its name. */
  daily_service_period_ids: optional(record({ period_id: whole, children_option_ids: optional(list(whole)) })),
  report_ids: optional(list(whole)),
  /** Where the service takes place, which need not be where the person lives. */
  ...placeFields,
  cr_address_latitude: optional(decimal),
  cr_address_longitude: optional(decimal),
  inspection_content: optional(text),
  price_related_info: PriceRelatedInfo,
})

export type FeeDetail = Read<typeof FeeDetail>
export const FeeDetail = record({
  name: text,
  price: optional(decimal),
  original_price: optional(decimal),
  /** For a day of service, or for an hour of the night. */
  unit_price: optional(decimal),
  service_days: optional(whole),
  original_unit_price: optional(decimal),
  service_night_hours_per_day: optional(whole),
})

/** What exactly this order costs. The total is enough to order it, without lines or with some that can't be read. */
export type CrOrderFeeDetailsResponse = Read<typeof CrOrderFeeDetailsResponse>
export const CrOrderFeeDetailsResponse = record({ total_price: decimal, details: lenient(list(FeeDetail), []) })

export type CrOrderSubmitResponse = Read<typeof CrOrderSubmitResponse>
export const CrOrderSubmitResponse = record({ order_id: optional(whole) })
