import type { Wire } from '@/core/wire/record'
import type { PushMessage } from '@/data/share/push/push_records'

type News = Omit<Wire<typeof PushMessage>, 'order_id' | 'request_id' | 'msg_type'>

/** As much of an order as its two parties need to hear of each other's steps. */
export interface Order {
  /** The uuid of the care receiver. */
  cr: string
  /** The uuid of the caregiver, once one has taken it. */
  cg?: string
  /** What every push message tells of the order. */
  news?: News
  /** What the messages about one fee, conversion or overtime tell besides, by its id. */
  requests?: Record<string, News>
}
