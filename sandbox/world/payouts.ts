import { randomUUID } from 'node:crypto'

import { Refusal } from '../endpoint'
import { now } from '../scene/dates'
import type { CgWallet } from '../scene/wallets'
import type { Store } from '../space'
import { writeBill } from './bills'
import { inCents } from './price'

export const cgWalletOf = (store: Store, uuid: string): CgWallet => store.cgWallets[uuid] ??= { balance: 0, accounts: [] }

export function payoutAccount(store: Store, uuid: string, id: number) {
  const account = cgWalletOf(store, uuid).accounts.find((account) => account.id === id)
  if (!account) throw new Refusal('未绑定该收款方式')
  return account
}

export function makeMain(store: Store, uuid: string, id: number): void {
  const main = payoutAccount(store, uuid, id)
  for (const account of cgWalletOf(store, uuid).accounts) account.default = account === main
}

/** When the main account goes, another takes its place. */
export function unbind(store: Store, uuid: string, id: number): void {
  const gone = payoutAccount(store, uuid, id)
  const wallet = cgWalletOf(store, uuid)
  wallet.accounts = wallet.accounts.filter((account) => account !== gone)
  const [first] = wallet.accounts
  if (gone.default && first) first.default = true
}

/** Bills need an order number. Those for withdrawals count from here, so that they differ from all real orders. */
const FIRST_WITHDRAWAL = 90_000_001

export function withdraw(store: Store, uuid: string, { id, amount }: { id: number; amount: number }): number {
  payoutAccount(store, uuid, id)
  const wallet = cgWalletOf(store, uuid)
  if (!(amount > 0) || amount > wallet.balance) throw new Refusal('可提现余额不足')
  wallet.balance = inCents(wallet.balance - amount)
  const order_id = FIRST_WITHDRAWAL + Object.values(store.bills).filter(({ order_type }) => order_type === 'withdrawal').length
  writeBill(store, { uuid, service_name: '余额提现', time: now(), type: 2, order_id, amount, order_type: 'withdrawal' })
  return order_id
}

/** Returns the number with which the app sends the caregiver to Alipay. */
export function startAuthorization(store: Store, uuid: string): string {
  const state = randomUUID()
  cgWalletOf(store, uuid).authorization = { state, isAgreed: false }
  return state
}

/** The caregiver has agreed in Alipay. This binds the account, even if the app isn't running any more. */
export function authorize(store: Store, state: string): void {
  const wallet = Object.values(store.cgWallets).find(({ authorization }) => authorization?.state === state)
  if (!wallet?.authorization) throw new Refusal('授权申请不存在', 404)
  wallet.authorization.isAgreed = true
  const { accounts } = wallet
  if (accounts.some(({ type }) => type === 2)) return
  accounts.push({
    id: Math.max(0, ...accounts.map(({ id }) => id)) + 1,
    type: 2,
    name: '支付宝',
    icon_url: '/pictures/alipay_account.svg',
    description: '提现金额将转入您授权的支付宝账户',
    arrival_time: '1个工作日',
    default: accounts.length === 0,
  })
}
