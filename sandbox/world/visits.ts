import { OrderCompleteType } from '@/domain/order_status'
import { PushMessageType } from '@/domain/push_message_type'
import { ServiceType } from '@/domain/service_type'
import { TaskCode } from '@/domain/task_code'

import { Refusal } from '../endpoint'
import { now, written } from '../scene/dates'
import type { ConsentRequest, Order } from '../scene/orders'
import { accompaniment, OVERTIME_PER_HOUR, tasksOf, type Visit } from '../scene/visits'
import type { Store } from '../space'
import { scheduleOf } from './booking'
import { end, tell } from './orders'
import { priceOf } from './price'

/*
 * What happens to an order from its start to its end. A step that the order's state doesn't allow is refused, and
 * changes nothing.
 */

type Id = number | string

export const visitOf = (order: Order): Visit =>
  order.visit ??= { tasks: tasksOf(order.form), done: 0, trips: [], exceptions: [] }

export const taskOf = (order: Order): number | undefined => visitOf(order).tasks[visitOf(order).done]

/** Only the last trip can still be under way. */
export const tripOf = (order: Order) => order.visit?.trips.find(({ ended }) => !ended)

/** A check-up that the care receiver has agreed to turn into an accompaniment. */
export const conversionOf = ({ requests = {} }: Order) =>
  Object.values(requests).find(({ kind, expense_request_status }) => kind === 'conversion' && expense_request_status === 2)

export const isAccompaniment = (order: Order) =>
  (ServiceType.fromId(order.form.service_id)?.isAccompaniment ?? false) || conversionOf(order) !== undefined

/** Completes the task that is due, and gives what the app should do next. */
export function complete(store: Store, id: Id, order: Order, taskId: number): string | undefined {
  const visit = visitOf(order)
  if (taskOf(order) !== taskId) throw new Refusal('该任务已完成，请刷新任务列表')
  if (taskId === TaskCode.userVerificationInProgress.id && conversionOf(order)) {
    visit.tasks.splice(visit.done + 1, Infinity, ...accompaniment)
  }
  visit.done++
  for (const trip of visit.trips) trip.ended = true
  if (visit.done === visit.tasks.length) end(store, id)
  if (!isAccompaniment(order)) return undefined
  switch (TaskCode.fromCode(taskId)) {
    case TaskCode.verifyHospitalInfo: {
      const { start, end: until } = scheduleOf(store, order)
      const booked = Date.parse(`${until.replace(' ', 'T')}+08:00`) - Date.parse(`${start.replace(' ', 'T')}+08:00`)
      visit.clock ??= { from: now(), until: written(new Date(Date.now() + booked)) }
      tell(store, id, 'cr', PushMessageType.crOrderServiceStart.code)
      return 'start_timer'
    }
    case TaskCode.hospitalAccompanyService:
      if (visit.clock) visit.clock.ended = now()
      tell(store, id, 'cr', PushMessageType.crOrderServiceEnd.code)
      return 'check_overtime_fee_status'
    case TaskCode.userVerificationInProgress:
      return 'refresh_task_list'
    default:
      return undefined
  }
}

export function setOut(order: Order, trip: Omit<Visit['trips'][number], 'ended'>): void {
  const { trips } = visitOf(order)
  for (const earlier of trips) earlier.ended = true
  trips.push({ ...trip, ended: false })
}

const moment = (text: string) => Date.parse(`${text}+08:00`)

/** The clock of the service: only an accompaniment has one. Times are in minutes. */
export function clockOf(order: Order) {
  const clock = order.visit?.clock
  if (!clock) return { code: 'pending', name: '未开始', late: 0 }
  const stopped = clock.ended ? moment(clock.ended) : Date.now()
  const late = Math.max(0, (stopped - moment(clock.until)) / 60_000)
  const [code, name] = clock.ended ? ['finish', '已结束'] : late > 0 ? ['overtime', '已超时'] : ['processing', '进行中']
  const worked = (stopped - moment(clock.from)) / 60_000
  return { code, name, late, worked, clock, hours: Math.round((moment(clock.until) - moment(clock.from)) / 3_600_000) }
}

/** What the time beyond the booked one costs; every hour that has begun counts. */
export function overtimeOf(order: Order) {
  const { late } = clockOf(order)
  const hours = Math.ceil(late / 60)
  const price = hours * OVERTIME_PER_HOUR
  return { hours, price, lines: [{ fee_name: '超时服务费', price, hours, unit_price: OVERTIME_PER_HOUR }] }
}

export const requestsOf = ({ requests = {} }: Order, kind: ConsentRequest['kind']) => Object.entries(requests)
  .filter(([, request]) => request.kind === kind)
  .map(([id, request]) => ({ id: Number(id), request }))

/** What the care receiver pays to turn a check-up into an accompaniment: its full price, on top of the check-up's. */
export const conversionPrice = (store: Store, { cr, form }: Order) => priceOf(store, cr, {
  uuid: cr, service_id: ServiceType.accompanyMedical.id, price_related_info: {}, cr_id: form.cr_id,
}).total_price

/** The care receiver ends the order, even if the caregiver has tasks left. */
export function endEarly(store: Store, id: Id, order: Order, isException: boolean): void {
  const { tasks, done } = visitOf(order)
  const how = done < tasks.length ? OrderCompleteType.earlyTermination : OrderCompleteType.normal
  end(store, id, isException ? OrderCompleteType.exception : how)
}
