import { OrderCompleteType, OrderStatus } from '@/domain/order_status'
import { PushMessageType } from '@/domain/push_message_type'

import { Refusal } from '../endpoint'
import { now } from '../scene/dates'
import type { ConsentRequest, Order, OrderForm } from '../scene/orders'
import type { Store } from '../space'
import { billEarnings, billPayment, billsOf } from './bills'
import { meetingHospitalOf } from './booking'
import { cgWalletOf } from './payouts'
import { recordVisit } from './medical_records'
import { inCents, priceOf } from './price'
import { push } from './push'

/*
 * All that can happen to an order, step by step. The endpoints of both roles and the sandbox's controls call these
 * functions. A step that the order's state doesn't allow is refused, and changes nothing.
 *
 * The app that takes a step also asks for the push message about it, at `send-notification`. By itself, the platform
 * only sends the messages that are `from: 'platform'` in `domain/push_message_type.ts`.
 */

type Id = number | string

function orderAt(store: Store, id: Id): Order {
  const order = store.orders[id]
  if (!order) throw new Refusal('订单不存在')
  return order
}

/** Only the care receiver and the caregiver of an order may read it. */
export function orderOf(store: Store, id: Id | null | undefined, uuid: string): Order {
  const order = orderAt(store, id ?? '')
  if (order.cr !== uuid && order.cg !== uuid) throw new Refusal('订单不存在')
  return order
}

/** With their ids, the newest first. */
export const ordersOf = (store: Store, role: 'cr' | 'cg', uuid: string) => Object.entries(store.orders)
  .filter(([, order]) => order[role] === uuid)
  .map(([id, order]) => ({ id: Number(id), order }))
  .toSorted((one, other) => other.id - one.id)

/** Sends one party a push message, with what the platform knows of the order and of the request that it is about. */
export function tell(store: Store, id: Id, to: 'cr' | 'cg', msg_type: string, request_id?: number | null): void {
  const { [to]: uuid, news, requests, complete_type, visit } = orderAt(store, id)
  const { kind: _, created_at: _at, ...request } = requests?.[request_id ?? ''] ?? {}
  const { latitude, longitude } = visit?.trips.at(-1) ?? {}
  if (!uuid) return
  push(store, uuid, { ...news, latitude, longitude, complete_type, ...request, order_id: Number(id), request_id, msg_type })
}

/** Makes an order that waits for its payment, and returns its id. */
export function book(store: Store, cr: string, form: OrderForm): number {
  const id = Math.max(1000, ...Object.keys(store.orders).map(Number)) + 1
  const price = priceOf(store, cr, form)
  const { cr_province_name, cr_city_name, cr_district_name, cr_detail_address } = form
  store.orders[id] = {
    cr,
    status: OrderStatus.pendingPayment.id,
    created_at: now(),
    form,
    price,
    news: {
      service_type: form.service_id,
      cr_name: store.people[cr]?.[form.cr_id ?? '']?.full_name,
      service_address: meetingHospitalOf(store, form)?.address
        ?? [cr_province_name, cr_city_name, cr_district_name, cr_detail_address].join(''),
    },
  }
  return id
}

/** A payment uses up the order's free service and discount. A cancellation gives them back, with `times` -1. */
function spend(store: Store, { cr, form, price }: Order, times: 1 | -1): void {
  const membership = store.memberships[cr]
  const wallet = store.wallets[cr]
  if (membership && form.checkup_accompany_used) membership.checkup_accompany_remaining -= times
  if (membership && form.home_visit_used) membership.home_visit_remaining -= times
  if (wallet) wallet.discount_balance = inCents(wallet.discount_balance - times * price.discount)
}

/** Refuses if the order can't be paid now. */
export function checkPayable(store: Store, id: Id): Order {
  const order = orderAt(store, id)
  if (order.payment) throw new Refusal('订单已支付，请勿重复支付')
  if (order.status !== OrderStatus.pendingPayment.id) throw new Refusal('订单已取消，无法支付')
  if (priceOf(store, order.cr, order.form).discount < order.price.discount) throw new Refusal('推广余额已使用，请重新下单')
  return order
}

/** The caller takes the money. From now on, caregivers can take the order. */
export function pay(store: Store, id: Id, payment: Omit<NonNullable<Order['payment']>, 'paid_at'>): void {
  const order = checkPayable(store, id)
  spend(store, order, 1)
  order.status = OrderStatus.pendingAcceptance.id
  order.payment = { ...payment, paid_at: now() }
  billPayment(store, id, order, payment.amount)
}

/** The first caregiver who asks gets the order. */
export function take(store: Store, id: Id, cg: string): void {
  const order = orderAt(store, id)
  if (order.status !== OrderStatus.pendingAcceptance.id) throw new Refusal('来晚了，该订单已被接单或取消')
  order.status = OrderStatus.accepted.id
  order.cg = cg
  order.taken_at = now()
}

export function start(store: Store, id: Id): void {
  const order = orderAt(store, id)
  if (order.status !== OrderStatus.accepted.id) throw new Refusal('订单当前无法开始')
  order.status = OrderStatus.inProgress.id
  order.started_at = now()
}

/** Asks for the care receiver's consent, and returns the id of the request. */
export function ask(store: Store, id: Id, request: Omit<ConsentRequest, 'expense_request_status' | 'created_at'>): number {
  const order = orderAt(store, id)
  if (order.status !== OrderStatus.inProgress.id) throw new Refusal('订单不在进行中')
  const known = Object.values(store.orders).flatMap(({ requests = {} }) => Object.keys(requests).map(Number))
  const requestId = Math.max(0, ...known) + 1
  order.requests = { ...order.requests, [requestId]: { ...request, expense_request_status: 1, created_at: now() } }
  if (request.kind === 'overtime') tell(store, id, 'cr', PushMessageType.crOvertimeAuthorizationRequest.code, requestId)
  return requestId
}

/** The id of the order that waits for the answer to this request. */
export function waitingRequest(store: Store, requestId: number): number {
  const found = Object.entries(store.orders).find(([, { requests }]) => requests?.[requestId]?.expense_request_status === 1)
  if (!found) throw new Refusal('该申请已处理，请勿重复操作')
  return Number(found[0])
}

/** With a reason, the care receiver refuses. Without one, they agree, and the caller takes the money. */
export function answer(store: Store, id: Id, requestId: number, rejectionReason?: string): void {
  const order = orderAt(store, id)
  const request = order.requests?.[requestId]
  if (request?.expense_request_status !== 1) throw new Refusal('该申请已处理，请勿重复操作')
  request.expense_request_status = rejectionReason === undefined ? 2 : 3
  request.expense_rejection_reason = rejectionReason
  if (request.kind === 'conversion' && rejectionReason === undefined) {
    const { hospital_id, subject_name, condition_description } = request
    Object.assign(order.form, { hospital_id, subject_name, condition_description, registration_type_id: 2 })
  }
  if (rejectionReason === undefined) billPayment(store, id, order, request.amount ?? 0)
}

export function end(store: Store, id: Id, how: OrderCompleteType = OrderCompleteType.normal): void {
  const order = orderAt(store, id)
  if (order.status !== OrderStatus.inProgress.id) throw new Refusal('订单不在进行中')
  order.status = OrderStatus.completed.id
  order.ended_at = now()
  order.complete_type = how.typeName
  billEarnings(store, id, order)
  recordVisit(store, id, order)
}

/** Possible until the service begins. A caregiver who has taken the order gets a push message. */
export function cancel(store: Store, id: Id): void {
  const order = orderAt(store, id)
  const { pendingPayment, pendingAcceptance, accepted, cancelled } = OrderStatus
  if (![pendingPayment.id, pendingAcceptance.id, accepted.id].some((open) => open === order.status)) {
    throw new Refusal('订单已开始或已结束，无法取消')
  }
  if (order.payment) spend(store, order, -1)
  if (order.payment?.amount) order.refund = '处理中'
  order.status = cancelled.id
  order.ended_at = now()
  tell(store, id, 'cg', PushMessageType.crOrderCancellation.code)
}

/** The next step of the platform's office: cancel an order that nobody took, approve or pay a refund, review a bill. */
export function settle(store: Store, id: Id, service_fee = 0): void {
  const order = orderAt(store, id)
  const earnings = billsOf(store, order.cg ?? '').find(({ bill }) => bill.order_id === Number(id))?.bill
  if (order.status === OrderStatus.pendingAcceptance.id) {
    cancel(store, id)
    order.cancel_type = 2
    tell(store, id, 'cr', PushMessageType.sysOrderNotAcceptedReminder.code)
  } else if (order.refund === '处理中') {
    order.refund = '批准'
    order.kept_fee = service_fee
  } else if (order.refund === '批准') {
    order.refund = '已完成'
    payBack(store, order)
  } else if (earnings?.approval_state === 1) {
    earnings.approval_state = 2
    const wallet = cgWalletOf(store, earnings.uuid)
    wallet.balance = inCents(wallet.balance + earnings.amount)
  } else throw new Refusal('Nothing to settle', 400)
}

/** The money goes back to where it came from. Only the wallet's balance is kept here, not that of Alipay. */
function payBack(store: Store, { cr, payment, kept_fee = 0 }: Order): void {
  const method = store.paymentMethods.find(({ id }) => id === payment?.payment_id)
  const wallet = store.wallets[cr]
  if (payment && wallet && method?.need_password) wallet.balance = inCents(wallet.balance + payment.amount - kept_fee)
}
