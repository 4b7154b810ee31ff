import type { Wire } from '@/core/wire/record'
import type { CgBillDetailResponse } from '@/data/cg/order/cg_bill_records'
import type { CrBillDetailResponse } from '@/data/cr/wallet/cr_wallet_records'
import type { AuthorizedFeeResponse } from '@/data/share/order/authorized_fee_records'
import type { MyBillRecordResponse } from '@/data/share/pay/bill_records'

import { type Call, type Endpoint, Refusal } from '../endpoint'
import type { Order } from '../scene/orders'
import type { Store } from '../space'
import { billsOf, consentsOf, earningsOf } from '../world/bills'
import { scheduleOf } from '../world/booking'
import { fits, pageOf } from '../world/history'
import { orderOf } from '../world/orders'
import { inCents } from '../world/price'

function list({ store, me, query }: Call): Wire<typeof MyBillRecordResponse> {
  const found = billsOf(store, me.uuid).filter(({ bill }) => fits(query)(bill.time, bill.service_type))
  return { total: found.length, bill_records: pageOf(found, query).map(({ id, bill }) => ({ ...bill, id })) }
}

function authorizedFees({ store, me, query }: Call): Wire<typeof AuthorizedFeeResponse> {
  const fees = consentsOf(orderOf(store, query.id, me.uuid)).filter(({ kind }) => kind === 'fee')
  return {
    total: fees.length,
    authorized_fees: fees.map(({ expense, amount, created_at, receipt_list }) => ({
      fee_name: expense ?? '',
      fee_amount: amount ?? 0,
      fee_time: created_at,
      fee_receipts: receipt_list?.map(({ name, url }) =>
        ({ receipt_name: name ?? '', receipt_url: url ?? '', receipt_thumbnail: url ?? '' })),
    })),
  }
}

const nameOfMethod = (store: Store, wanted?: number) => store.paymentMethods.find(({ id }) => id === wanted)?.name

/** An order can have several bills. The oldest one is for the order itself, the others are for costs during the visit. */
const billOf = ({ store, me }: Call, id: string | undefined) => {
  const own = billsOf(store, me.uuid).findLast(({ bill }) => String(bill.order_id) === id)
  if (!own) throw new Refusal('账单不存在')
  return own.bill
}

function refundOf({ refund, kept_fee = 0 }: Order, paid: number): Wire<typeof CrBillDetailResponse> {
  if (!refund) return {}
  if (refund === '处理中') return { under_review: true }
  return { refund_conclusion: '订单已取消，退款申请已通过', service_fee: kept_fee, refund_amount: inCents(paid - kept_fee) }
}

export const bills: Endpoint[] = [
  ...(['cr', 'cg'] as const).flatMap((role): Endpoint[] => [
    { method: 'GET', path: `/api/v1/payments/${role}/bill-record`, servers: [role], answer: list },
    { method: 'GET', path: `/api/v1/orders/${role}/authorized-fee`, servers: [role], answer: authorizedFees },
  ]),
  {
    method: 'GET', path: '/api/v1/payments/cr/bill-detail', servers: ['cr'],
    answer(call): Wire<typeof CrBillDetailResponse> {
      const { store, me, query } = call
      const bill = billOf(call, query.order_id)
      const { service_name, order_id } = bill
      if (bill.order_type !== 'service_order') {
        return {
          service_name, order_id, amount: bill.amount,
          amount_detail: [{ name: service_name, amount: bill.amount, type: 1 }],
          payment_method: nameOfMethod(store, bill.payment_id),
        }
      }
      const order = orderOf(store, order_id, me.uuid)
      const { payment, price } = order
      const { start, end } = scheduleOf(store, order)
      const consents = consentsOf(order)
      const amount = inCents(consents.reduce((sum, { amount }) => sum + (amount ?? 0), payment?.amount ?? 0))
      return {
        service_name,
        order_id,
        start_time: order.started_at ?? start,
        end_time: order.started_at && order.ended_at ? order.ended_at : end,
        payment_method: nameOfMethod(store, payment?.payment_id),
        amount,
        amount_detail: [
          ...price.details.map(({ name, price }) => ({ name, amount: Math.abs(price ?? 0), type: (price ?? 0) < 0 ? 2 : 1 })),
          ...consents.map(({ expense, amount }) => ({ name: expense ?? '陪诊就医', amount, type: 1 })),
        ],
        ...refundOf(order, amount),
      }
    },
  },
  {
    method: 'GET', path: '/api/v1/payments/cg/bill-detail', servers: ['cg'],
    answer(call): Wire<typeof CgBillDetailResponse> {
      const bill = billOf(call, call.query.id)
      const { service_name, order_id, approval_state = 2 } = bill
      if (bill.order_type === 'withdrawal') {
        return { ...bill, approval_state, amount_detail: [{ name: '转出金额', amount: bill.amount, type: 2 }] }
      }
      const order = orderOf(call.store, order_id, call.me.uuid)
      const { lines, amount } = earningsOf(order)
      return { service_name, order_id, time: order.ended_at, approval_state, amount, amount_detail: lines }
    },
  },
]
