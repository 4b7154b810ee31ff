import type { Wire } from '@/core/wire/record'
import type { CrOrderFeeDetailsResponse, CrOrderSubmitRequest } from '@/data/cr/order/cr_order_form_records'
import type { PushMessage } from '@/data/share/push/push_records'

import { caregiver, careReceiver } from './accounts'
import { daysAgo } from './dates'
import type { Visit } from './visits'

export type News = Omit<Wire<typeof PushMessage>, 'order_id' | 'request_id' | 'msg_type'>
export type OrderForm = Wire<typeof CrOrderSubmitRequest>

export interface Price extends Wire<typeof CrOrderFeeDetailsResponse> {
  /** The part that the promotion balance pays. The total price is what is left to pay. */
  discount: number
}

/** A fee, a conversion or overtime, for which the caregiver asks the care receiver's consent. */
export interface ConsentRequest extends News {
  kind: 'fee' | 'conversion' | 'overtime'
  /** 1 waits, 2 authorized, 3 rejected. */
  expense_request_status: number
  /** Only a conversion has it. */
  hospital_id?: number
  created_at: string
}

/**
 * One order, from which the answers to both roles are worked out. What happens to it is in `world/orders.ts`; moments
 * are written as the servers write them.
 */
export interface Order {
  /** The uuid of the care receiver. */
  cr: string
  /** The uuid of the caregiver, once one has taken it. */
  cg?: string
  /** The id of an `OrderStatus`. */
  status: number
  created_at: string
  /** Set when no caregiver has taken an order for now in time. */
  urgency?: 'urgent' | 'superUrgent'
  /** What was booked, as the app sent it. */
  form: OrderForm
  /** What it costs, as the platform reckons. */
  price: Price
  /** What every push message tells of the order. */
  news: News
  /** How it was paid; an order that is free has it too. */
  payment?: { payment_id: number; amount: number; paid_at: string }
  taken_at?: string
  started_at?: string
  ended_at?: string
  /** The name of an `OrderCompleteType`. */
  complete_type?: string
  /** 2: cancelled because no caregiver took the order in time. */
  cancel_type?: number
  /** How far the money is on its way back: "处理中", "批准", "已完成". */
  refund?: string
  /** What the platform keeps when it pays the money back. */
  kept_fee?: number
  /** How far the caregiver has come; absent before the start. */
  visit?: Visit
  /** What the care receiver thought of it, in half stars and words. */
  rating?: { service_score: number; cg_score: number; comment?: string | null }
  /** By id, which is unique among all orders. */
  requests?: Record<string, ConsentRequest>
}

/** By order id. */
export const orders: Record<string, Order> = {
  1001: {
    cr: careReceiver.uuid,
    cg: caregiver.uuid,
    status: 4,
    created_at: daysAgo(4, '16:20:00'),
    taken_at: daysAgo(4, '16:32:00'),
    started_at: daysAgo(3, '08:05:00'),
    ended_at: daysAgo(3, '11:40:00'),
    complete_type: '正常结束',
    form: {
      uuid: careReceiver.uuid,
      service_id: 1,
      transportation_home_type_id: 1,
      cr_id: 1,
      cr_province_name: '江苏省', cr_province_id: 320000,
      cr_city_name: '南京市', cr_city_id: 320100,
      cr_district_name: '鼓楼区', cr_district_id: 320106,
      cr_detail_address: '中山北路200号3单元501室',
      cr_address_latitude: 32.067, cr_address_longitude: 118.77,
      registration_type_id: 1,
      hospital_id: 3201001,
      subject_name: '心内科',
      condition_description: '血压不稳，复查并调整用药',
      service_start_type_id: 2,
      service_start_date_time: daysAgo(3, '08:00:00').slice(0, 16).replace('T', ' '),
      payment_id: 1, payment_type: 3,
      price_related_info: { total_price: 298, service_price: 298 },
    },
    price: { total_price: 298, details: [{ name: '陪诊就医', price: 298 }], discount: 0 },
    payment: { payment_id: 1, amount: 298, paid_at: daysAgo(4, '16:21:00') },
    news: { service_type: 1, cr_name: '王淑芬', service_address: '南京市鼓楼区中山北路200号3单元501室' },
  },
}
