import { list, optional, text, whole, withDefault } from '@/core/wire/readers'
import { type Read, record } from '@/core/wire/record'

export type MyOrderItem = Read<typeof MyOrderItem>
const MyOrderItem = record({
  order_id: whole,
  cr_name: text,
  service_name: text,
  cr_address: optional(text),
  /** The id of an `OrderStatus`, and the server's own word for it. */
  order_status: whole,
  order_status_name: text,
  created_at: optional(text),
})

export const CrMyOrderResponse = record({ total: whole, orders: withDefault(list(MyOrderItem), []) })
