import { ServiceType } from '@/domain/service_type'

import type { Bill } from '../scene/bills'
import { now } from '../scene/dates'
import type { ConsentRequest, Order } from '../scene/orders'
import type { Store } from '../space'
import { inCents } from './price'

const PLATFORM_FEE = 0.1

export const writeBill = (store: Store, bill: Bill): void => {
  store.bills[Math.max(0, ...Object.keys(store.bills).map(Number)) + 1] = bill
}

/** With their ids, the newest first. */
export const billsOf = (store: Store, uuid: string) => Object.entries(store.bills)
  .filter(([, bill]) => bill.uuid === uuid)
  .map(([id, bill]) => ({ id: Number(id), bill }))
  .toSorted((one, other) => other.bill.time.localeCompare(one.bill.time) || other.id - one.id)

/** A bill as the home pages of both roles show it. */
export const recentBill = ({ bill }: { bill: Bill }) =>
  ({ service_type: bill.service_type, service_desc: bill.service_name, service_cost: bill.amount, date: bill.time })

/** What the care receiver agreed to during the visit. */
export const consentsOf = ({ requests = {} }: Order): ConsentRequest[] =>
  Object.values(requests).filter(({ expense_request_status }) => expense_request_status === 2)

/** A check-up that became an accompaniment is billed as an accompaniment. */
function ofOrder(id: number | string, order: Order) {
  const isConverted = consentsOf(order).some(({ kind }) => kind === 'conversion')
  const service = isConverted ? ServiceType.accompanyMedical : ServiceType.fromId(order.form.service_id)
  return { service_name: service?.label ?? '', service_type: service?.id, order_id: Number(id), order_type: 'service_order' }
}

export function billPayment(store: Store, id: number | string, order: Order, amount: number, time = now()): void {
  writeBill(store, { uuid: order.cr, type: 2, time, amount, ...ofOrder(id, order) })
}

/** What a caregiver gets for an order: the services less the platform's share, and the fees that the caregiver has paid. */
export function earningsOf(order: Order) {
  const consents = consentsOf(order)
  const fees = consents.filter(({ kind }) => kind === 'fee')
  const services = [
    { name: ServiceType.fromId(order.form.service_id)?.label ?? '', amount: order.price.total_price },
    ...consents.filter(({ kind }) => kind !== 'fee').map(({ kind, expense, amount }) =>
      ({ name: kind === 'conversion' ? ServiceType.accompanyMedical.label : expense ?? '', amount: amount ?? 0 })),
  ]
  const share = inCents(services.reduce((sum, { amount }) => sum + amount, 0) * PLATFORM_FEE)
  const lines = [
    ...services.map((service) => ({ ...service, type: 1 })),
    { name: '平台服务费', amount: share, type: 2 },
    ...fees.map(({ expense, amount }) => ({ name: expense ?? '', amount: amount ?? 0, type: 1 })),
  ]
  return { lines, amount: inCents(lines.reduce((sum, { amount, type }) => sum + (type === 1 ? amount : -amount), 0)) }
}

export function billEarnings(store: Store, id: number | string, order: Order, { time = now(), approval_state = 1 } = {}): void {
  if (!order.cg) return
  writeBill(store, { uuid: order.cg, type: 1, time, amount: earningsOf(order).amount, approval_state, ...ofOrder(id, order) })
}

/** Writes the bills for the orders with which every space begins. */
export function fillBills(store: Store): void {
  for (const [id, order] of Object.entries(store.orders)) {
    const { payment, ended_at, cg } = order
    const consents = consentsOf(order)
    if (payment) billPayment(store, id, order, payment.amount, payment.paid_at)
    for (const { amount, created_at } of consents) billPayment(store, id, order, amount ?? 0, created_at)
    // The platform's office still has to check the receipts of fees.
    if (cg && ended_at) billEarnings(store, id, order, { time: ended_at, approval_state: consents.length ? 1 : 2 })
  }
}
