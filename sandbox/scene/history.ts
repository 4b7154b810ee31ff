import { OrderStatus } from '@/domain/order_status'
import { ServiceType } from '@/domain/service_type'

import type { Store } from '../space'
import { scheduleOf } from '../world/booking'
import { priceOf } from '../world/price'
import { caregiver, careReceiver } from './accounts'
import { daysAgo } from './dates'
import { forms } from './market'
import type { Order } from './orders'

const CLOSED = 44
const { completed, cancelled, systemCancelled, refunded } = OrderStatus

/** How the older orders ended, in turn. */
const endings = [completed, completed, completed, cancelled, completed, completed, completed, systemCancelled, completed, refunded]

const comments = ['非常耐心，谢谢', '准时到达，动作轻柔', '下次还会预约', null]

/** The care receiver's older orders, over all services and more than a year; the caregiver carried out 25 of them. */
export function fillHistory(store: Store): void {
  const { 1001: newest } = store.orders
  const { cr_id, cr_address_latitude, cr_address_longitude, ...place } = newest!.form
  let carriedOut = 1 // the newest order, which is there already
  for (let index = 0; index < CLOSED; index++) {
    const days = 9 + Math.round((index * index) / 4.6)
    const booked = forms[index % forms.length]!
    const day = daysAgo(days - 1).slice(0, 10)
    const form: Order['form'] = {
      uuid: careReceiver.uuid,
      cr_id,
      cr_address_latitude,
      cr_address_longitude,
      cr_province_name: place.cr_province_name, cr_province_id: place.cr_province_id,
      cr_city_name: place.cr_city_name, cr_city_id: place.cr_city_id,
      cr_district_name: place.cr_district_name, cr_district_id: place.cr_district_id,
      cr_detail_address: place.cr_detail_address,
      service_start_type_id: 2, payment_id: 1, payment_type: 3, price_related_info: {},
      ...booked,
      ...(booked.service_days
        ? { service_start_date: day, service_end_date: daysAgo(days - booked.service_days).slice(0, 10) }
        : { service_start_date_time: `${day} 09:00` }),
    }
    const price = priceOf(store, careReceiver.uuid, form)
    const status = endings[index % endings.length]!
    const created_at = daysAgo(days, '10:20:00')
    const order: Order = {
      cr: careReceiver.uuid,
      status: status.id,
      created_at,
      form,
      price,
      payment: { payment_id: 1, amount: price.total_price, paid_at: daysAgo(days, '10:21:00') },
      news: { ...newest!.news, service_type: form.service_id },
    }
    if (status === completed && carriedOut < 25) {
      carriedOut++
      const { start, end } = scheduleOf(store, order)
      const comment = comments[index % comments.length]
      Object.assign(order, {
        cg: caregiver.uuid, taken_at: daysAgo(days, '10:35:00'), complete_type: '正常结束',
        started_at: start.replace(' ', 'T'), ended_at: end.replace(' ', 'T'),
        rating: comment && { service_score: 5, cg_score: 4.5, comment },
      })
    }
    if (status !== completed) Object.assign(order, { refund: '已完成', ended_at: daysAgo(days, '12:20:00') })
    store.orders[1000 - index] = order
  }
  const accompaniment = Object.values(store.orders).findLast(({ cg, form }) =>
    cg === caregiver.uuid && form.service_id === ServiceType.accompanyMedical.id && form.service_start_date_time !== newest!.form.service_start_date_time)
  const receipt = (name: string) => ({ name, url: '/pictures/hospital.svg' })
  accompaniment!.requests = {
    1: { kind: 'fee', expense: '打车费', amount: 42.5, expense_request_status: 2, created_at: accompaniment!.created_at, receipt_list: [receipt('去程车票'), receipt('回程车票')] },
    2: { kind: 'fee', expense: '挂号费', amount: 25, expense_request_status: 2, created_at: accompaniment!.created_at, receipt_list: [receipt('挂号单')] },
  }
}
