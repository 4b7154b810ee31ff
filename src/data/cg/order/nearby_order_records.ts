import { decimal, flag, optional, text, whole } from '@/core/wire/readers'
import { type Read, record } from '@/core/wire/record'
import { bookedFields } from '@/data/share/order/order_records'

/** An order that no caregiver has taken yet. */
export type CgNearbyOrderResponse = Read<typeof CgNearbyOrderResponse>
export const CgNearbyOrderResponse = record({
  ...bookedFields,
  order_id: whole,
  /** The label of an `OrderType`. */
  order_type: text,
  created_minutes_ago: optional(whole),
  service_id: optional(whole),
  service_name: text,
  service_image_url: optional(text),
  price: decimal,
  distance_m: decimal,
  cr_simple_name: optional(text),
  cr_address: optional(text),
  cr_latitude: optional(decimal),
  cr_longitude: optional(decimal),
  scheduled_start_time: optional(text),
  scheduled_end_time: optional(text),
  condition_description: optional(text),
  /** The id of a `BathType`. */
  bath_type: optional(whole),
  inspection_items: optional(text),
})

export const CgOrderTakeRequest = record({ uuid: text })

export const CgOrderTakeResponse = record({ message: text, order_id: whole, take_status: flag })
