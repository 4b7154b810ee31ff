import type { Wire } from '@/core/wire/record'
import type { PushMessage } from '@/data/share/push/push_records'

import { caregiver, careReceiver } from './accounts'
import { daysAgo } from './dates'

type News = Omit<Wire<typeof PushMessage>, 'order_id' | 'request_id' | 'msg_type'>

/** As much of an order as its two parties need to hear of each other's steps. */
export interface Order {
  /** The uuid of the care receiver. */
  cr: string
  /** The uuid of the caregiver, once one has taken it. */
  cg?: string
  /** The id of an `OrderStatus`. */
  status?: number
  created_at?: string
  /** What every push message tells of the order. */
  news?: News
  /** What the messages about one fee, conversion or overtime tell besides, by its id. */
  requests?: Record<string, News>
}

/** By order id. */
export const orders: Record<string, Order> = {
  1001: {
    cr: careReceiver.uuid,
    cg: caregiver.uuid,
    status: 4,
    created_at: daysAgo(4, '16:20:00'),
    news: { service_type: 1, cr_name: '王淑芬', service_address: '南京市鼓楼区中山北路200号3单元501室' },
  },
}
