import { randomUUID } from 'node:crypto'

import type { Wire } from '@/core/wire/record'
import { ALIPAY, type CrExecutePaymentResponse } from '@/data/share/pay/pay_records'

import { Refusal } from '../endpoint'
import { hashPassword } from '../scene/accounts'
import { now } from '../scene/dates'
import type { Trade, Wallet } from '../scene/wallets'
import type { Store } from '../space'
import { writeBill } from './bills'
import { checkLevel, join } from './memberships'
import { answer, checkPayable, pay, waitingRequest } from './orders'
import { inCents } from './price'

type Bill = Omit<Trade, 'status'>

export const walletOf = (store: Store, uuid: string): Wallet => store.wallets[uuid] ??= { balance: 0, discount_balance: 0 }

export function methodsOf(store: Store, uuid: string) {
  const main = store.wallets[uuid]?.default_method ?? 2
  return store.paymentMethods.map((method) => ({ ...method, default: method.id === main }))
}

/** What can be paid for. `check` refuses before any money moves, `paid` does what follows the payment. */
const kinds: Record<Trade['kind'], {
  check(store: Store, bill: Bill): void
  paid(store: Store, bill: Bill): void
}> = {
  order: {
    check: (store, { id }) => void checkPayable(store, id),
    paid: (store, { id, payment_id, amount }) => pay(store, id, { payment_id, amount }),
  },
  consent: {
    check: (store, { id }) => void waitingRequest(store, id),
    paid: (store, { id }) => answer(store, waitingRequest(store, id), id),
  },
  membership: {
    check: (store, { uuid, id }) => checkLevel(store, uuid, id),
    paid: (store, { uuid, id, amount, payment_id }) => join(store, uuid, id, { amount, payment_id }),
  },
  recharge: {
    check() {},
    paid(store, { uuid, amount, id, payment_id }) {
      const wallet = walletOf(store, uuid)
      wallet.balance = inCents(wallet.balance + amount)
      writeBill(store, { uuid, service_name: '钱包充值', time: now(), type: 1, order_id: id, amount, order_type: 'recharge', payment_id })
    },
  },
}

export function checkPaymentPassword(store: Store, uuid: string, password = ''): void {
  const hash = store.wallets[uuid]?.paymentPasswordHash
  if (!hash) throw new Refusal('请先设置付款密码')
  if (hash !== hashPassword(password, uuid)) throw new Refusal('付款密码错误，请重新输入')
  store.wallets[uuid]!.passwordCheckedAt = Date.now()
}

const PASSWORD_HOLDS_MS = 60_000

/** For calls that are sent without the password: the app has had it checked by another call just before. */
export function passwordWasChecked(store: Store, uuid: string): void {
  const checkedAt = store.wallets[uuid]?.passwordCheckedAt ?? 0
  if (Date.now() - checkedAt > PASSWORD_HOLDS_MS) throw new Refusal('请先验证付款密码')
}

/** Takes the money from the wallet, or opens a trade in Alipay. What costs nothing is paid at once. */
export function charge(store: Store, bill: Bill, password?: string): Wire<typeof CrExecutePaymentResponse> {
  const { uuid, amount, subject, payment_id } = bill
  const method = store.paymentMethods.find(({ id }) => id === payment_id)
  if (!method) throw new Refusal('请选择支付方式')
  if (method.need_password) {
    if (bill.kind === 'consent') passwordWasChecked(store, uuid)
    else checkPaymentPassword(store, uuid, password)
  }
  const { check, paid } = kinds[bill.kind]
  check(store, bill)
  const answer = { amount, payment_method: method.name, payment_type: String(method.type) }

  if (method.type === ALIPAY && amount > 0) {
    const trade_no = randomUUID()
    store.trades[trade_no] = { ...bill, status: 'open' }
    const order = { out_trade_no: trade_no, total_amount: amount.toFixed(2), subject }
    return { ...answer, trade_no, pay_string: new URLSearchParams(order).toString() }
  }

  const wallet = store.wallets[uuid]
  if (amount > (wallet?.balance ?? 0)) {
    throw new Refusal('钱包余额不足，请充值或选择其他支付方式', 200, { current_balance: wallet?.balance ?? 0 })
  }
  paid(store, bill)
  if (wallet) wallet.balance = inCents(wallet.balance - amount)
  return { ...answer, balance_after: wallet?.balance, transaction_id: randomUUID(), message: '支付成功' }
}

/** The person has paid in Alipay. */
export function settle(store: Store, tradeNo: string): void {
  const trade = store.trades[tradeNo]
  if (trade?.status !== 'open') throw new Refusal('交易不存在或已完成')
  kinds[trade.kind].paid(store, trade)
  trade.status = 'paid'
}
