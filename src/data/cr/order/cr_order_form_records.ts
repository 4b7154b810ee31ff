import { decimal, flag, lenient, list, optional, text, whole } from '@/core/wire/readers'
import { type Read, record, type Sent } from '@/core/wire/record'

import { placeFields } from './cr_order_info_records'

/** One choice with its price: for the whole order if it is an ancillary service, otherwise for each day. */
export type SubmitOption = Read<typeof SubmitOption>
export const SubmitOption = record({ id: whole, price: decimal })

/** A chosen check option, or one of its children, with the texts that the person typed for it. */
const CheckOptionInfo = record({ check_id: whole, check_more_info: optional(list(text)) })

/** The prices from which the form works out the total. */
const PriceRelatedInfo = record({
  total_price: optional(decimal),
  transportation_home_price: optional(decimal),
  /** Without the services that are paid for during the visit, when the care receiver agrees to their cost. */
  ancillary_options: optional(list(SubmitOption)),
  daily_activity_options: optional(list(SubmitOption)),
  daily_care_options: optional(list(SubmitOption)),
  daily_service_period: optional(list(SubmitOption)),
  service_price: optional(decimal),
  /** Whether the care receiver pays the price for members. */
  membership_price: optional(flag),
  discount_used: optional(decimal),
})

/** What the care receiver books. The same body asks for the price, and then places the order. */
export type CrOrderSubmitRequest = Sent<typeof CrOrderSubmitRequest>
export const CrOrderSubmitRequest = record({
  uuid: optional(text),
  /** The id of a `ServiceType`. */
  service_id: optional(whole),
  /** The ids of a `RegistrationType` and a `TransportationHomeType`. */
  registration_type_id: optional(whole),
  transportation_home_type_id: optional(whole),
  hospital_id: optional(whole),
  /** The department of the hospital. */
  subject_name: optional(text),
  checkup_accompany_used: optional(flag),
  home_visit_used: optional(flag),
  condition_description: optional(text),
  /** 1: the service starts at once, 2: by appointment. */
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
  /** Whether the service takes place at home or in a hospital: the id of a `DailyServiceType`. */
  daily_service_type_id: optional(whole),
  known_diseases: optional(list(text)),
  check_options: optional(list(CheckOptionInfo)),
  daily_activity_option_ids: optional(list(whole)),
  daily_care_option_ids: optional(list(whole)),
  extra_care_info: optional(text),
  /** A single period, in spite of the name. */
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
  /** The price of one day of service, or of one hour at night. */
  unit_price: optional(decimal),
  service_days: optional(whole),
  original_unit_price: optional(decimal),
  service_night_hours_per_day: optional(whole),
})

/** What an order costs. The total is enough to place the order, even if `details` can't be read. */
export type CrOrderFeeDetailsResponse = Read<typeof CrOrderFeeDetailsResponse>
export const CrOrderFeeDetailsResponse = record({ total_price: decimal, details: lenient(list(FeeDetail), []) })

export const CrOrderSubmitResponse = record({ order_id: optional(whole) })
