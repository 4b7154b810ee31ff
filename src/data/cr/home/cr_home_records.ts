import { decimal, flag, list, optional, text, whole } from '@/core/wire/readers'
import { type Read, record } from '@/core/wire/record'

export type MyHealth = Read<typeof MyHealth>
export const MyHealth = record({ title: optional(text), tips: optional(list(text)) })

const HomeService = record({
  id: optional(whole),
  image_url: optional(text),
  title: optional(text),
  content: optional(text),
})

export type RecentOrder = Read<typeof RecentOrder>
export const RecentOrder = record({
  id: optional(text),
  type: optional(whole),
  desc: optional(text),
  address: optional(text),
  date: optional(text),
  /** The server's own word for the status; `status_id` is the id of an `OrderStatus`. */
  status: optional(text),
  status_id: optional(whole),
})

const RecentBill = record({
  service_type: optional(whole),
  service_desc: optional(text),
  service_cost: optional(decimal),
  date: optional(text),
})

const MyWallet = record({
  is_bind: optional(flag),
  balance: optional(text),
  recent_bill: optional(RecentBill),
})

/** For each missing part, its card on the home page says that there is none. */
export type CrHomeResponse = Read<typeof CrHomeResponse>
export const CrHomeResponse = record({
  background_image_url: optional(text),
  my_health: optional(MyHealth),
  service: optional(record({ list: optional(list(HomeService)) })),
  recent_order: optional(RecentOrder),
  my_wallet: optional(MyWallet),
})

/** Without an id, or with id 0, no order is running. */
export type CrCheckOrderProgressResponse = Read<typeof CrCheckOrderProgressResponse>
export const CrCheckOrderProgressResponse = record({ order_id: optional(whole), order_name: optional(text) })

export type CrMineResponse = Read<typeof CrMineResponse>
export const CrMineResponse = record({
  name: optional(text),
  signature: optional(text),
  avatar: optional(text),
  membership: optional(text),
  completeness_score: optional(whole),
  banner: optional(record({
    tag: optional(text),
    image_url: optional(text),
    jump_url: optional(text),
    title: optional(text),
  })),
})
