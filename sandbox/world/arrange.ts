import { OrderType } from '@/domain/order_type'

import { Refusal } from '../endpoint'
import { caregiver, careReceiver } from '../scene/accounts'
import { now, written } from '../scene/dates'
import { forms } from '../scene/market'
import type { Store } from '../space'
import { book, pay, start, take } from './orders'
import { visitOf } from './visits'

export interface WantedVisit {
  /** The id of a `ServiceType`. */
  service_type: number
  /** The task that is due in the running order. When absent, the order is only taken, and begins in half an hour. */
  task_id?: number
  /** In place of the usual tasks. */
  tasks?: number[]
  /** Seconds until the booked time is over; negative when it is over already. */
  ends_in?: number
}

const inSeconds = (seconds: number) => written(new Date(Date.now() + seconds * 1000))

/** Makes an order of the first care receiver with the first caregiver, as far along as a test needs it. Returns its id. */
export function arrange(store: Store, { service_type, task_id, tasks, ends_in }: WantedVisit): number {
  const person = store.people[careReceiver.uuid]?.[1]
  const form = forms.find(({ service_id }) => service_id === service_type)
  if (!form || !person) throw new Refusal('No such service', 400)
  const id = book(store, careReceiver.uuid, {
    ...form,
    uuid: careReceiver.uuid, cr_id: 1, payment_id: 1, payment_type: 3, price_related_info: {},
    cr_province_name: '江苏省', cr_province_id: 320000,
    cr_city_name: '南京市', cr_city_id: 320100,
    cr_district_name: '鼓楼区', cr_district_id: 320106,
    cr_detail_address: person.address_detail, cr_address_latitude: person.latitude, cr_address_longitude: person.longitude,
    service_start_type_id: OrderType.appointment.id,
    ...(form.service_days
      ? { service_start_date: now().slice(0, 10), service_end_date: inSeconds((form.service_days - 1) * 86_400).slice(0, 10) }
      : { service_start_date_time: inSeconds(1800).slice(0, 16).replace('T', ' ') }),
  })
  const order = store.orders[id]!
  pay(store, id, { payment_id: 1, amount: order.price.total_price })
  take(store, id, caregiver.uuid)
  if (task_id === undefined) return id

  start(store, id)
  const visit = visitOf(order)
  if (tasks) visit.tasks = tasks
  visit.done = visit.tasks.indexOf(task_id)
  if (visit.done < 0) throw new Refusal(`This visit has the tasks ${visit.tasks.join(', ')}`, 400)
  if (ends_in !== undefined) visit.clock = { from: inSeconds(ends_in - 7200), until: inSeconds(ends_in) }
  return id
}
