import { list, optional, text, whole, withDefault } from '@/core/wire/readers'
import { type Read, record } from '@/core/wire/record'

export type CgOrderInfo = Read<typeof CgOrderInfo>
export const CgOrderInfo = record({
  service_name: text,
  service_comment: optional(text),
  order_time: optional(text),
  order_id: whole,
  /** The id of an `OrderStatus`. */
  order_status: optional(whole),
  service_duration: optional(text),
  cr_profile_name: optional(text),
  cr_profile_address: optional(text),
})

export const CgMyOrderResponse = record({ total: whole, orders: withDefault(list(CgOrderInfo), []) })
