import { decimal, flag, list, optional, text, whole, withDefault } from '@/core/wire/readers'
import { type Read, record } from '@/core/wire/record'
import { bookedFieldsInFull, ConvertedService, Report } from '@/data/share/order/order_records'

/** An order as seen by the caregiver who has taken it. */
export type CgOrderDetailResponse = Read<typeof CgOrderDetailResponse>
export const CgOrderDetailResponse = record({
  ...bookedFieldsInFull,
  service_name: text,
  /** The id of a `ServiceType`. */
  service_type: whole,
  order_id: whole,
  /** The id of an `OrderType`. */
  order_type_id: optional(whole),
  /** The id of an `OrderStatus`, and the server's own word for it. */
  order_status: whole,
  order_status_name: text,
  order_time: text,
  order_schedule_start_time: withDefault(text, ''),
  order_schedule_end_time: withDefault(text, ''),
  order_actual_start_time: optional(text),
  order_actual_end_time: optional(text),
  price: optional(decimal),
  cr_profile_name: text,
  cr_profile_gender: withDefault(text, ''),
  cr_profile_birthday: withDefault(text, ''),
  cr_profile_phone_number: withDefault(text, ''),
  cr_profile_address: optional(text),
  cr_profile_latitude: optional(decimal),
  cr_profile_longitude: optional(decimal),
  hospital_id: optional(whole),
  hospital_address: optional(text),
  hospital_latitude: optional(decimal),
  hospital_longitude: optional(decimal),
  condition_description: optional(text),
  need_pickup: optional(flag),
  /** The id of a `BathType`. */
  bath_type: optional(whole),
  reports: optional(list(Report)),
  converted_service: optional(ConvertedService),
})
