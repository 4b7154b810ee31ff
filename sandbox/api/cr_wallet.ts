import { randomInt, randomUUID } from 'node:crypto'

import type { Wire } from '@/core/wire/record'
import type {
  CrMyWalletResponse, CrPasswordSendCodeRequest, CrPasswordSetRequest, CrPasswordVerifyCodeRequest,
  CrPasswordVerifyCodeResponse, CrPaymentMethodDetailResponse, CrSetDefaultMethodRequest,
} from '@/data/cr/wallet/cr_wallet_records'
import { ALIPAY, type AlipayRechargeRequest, type CrWalletRechargeResponse } from '@/data/share/pay/pay_records'

import { type Call, type Endpoint, Refusal } from '../endpoint'
import { hashPassword } from '../scene/accounts'
import { billsOf } from '../world/bills'
import { methodsOf, walletOf } from '../world/payments'
import { checkCode } from './accounts'

const NEWEST_BILLS = 3

/** Bills need an order number. Those for recharges count from here, so that they differ from all real orders. */
const FIRST_RECHARGE = 80_000_001

const methodOf = ({ store, me }: Call, id: number) => {
  const method = methodsOf(store, me.uuid).find((method) => method.id === id)
  if (!method) throw new Refusal('付款方式不存在')
  return method
}

export const crWallet: Endpoint[] = [
  {
    method: 'GET', path: '/api/v1/payments/cr/wallet-info', servers: ['cr'],
    answer({ store, me }): Wire<typeof CrMyWalletResponse> {
      const { balance, paymentPasswordHash } = walletOf(store, me.uuid)
      return {
        balance,
        payment_method: methodsOf(store, me.uuid),
        recent_bill: billsOf(store, me.uuid).slice(0, NEWEST_BILLS).map(({ id, bill }) => ({ ...bill, id })),
        payment_password: paymentPasswordHash !== undefined,
      }
    },
  },
  {
    method: 'GET', path: '/api/v1/payments/cr/method-detail', servers: ['cr'],
    answer(call): Wire<typeof CrPaymentMethodDetailResponse> {
      const { name, icon_url, type } = methodOf(call, Number(call.query.id))
      return {
        name, icon_url,
        description: type === ALIPAY ? '付款时将打开支付宝完成支付' : '使用钱包余额支付，付款时需要输入付款密码',
      }
    },
  },
  {
    method: 'POST', path: '/api/v1/payments/cr/method-set', servers: ['cr'], message: '设置成功',
    answer(call: Call<Wire<typeof CrSetDefaultMethodRequest>>) {
      walletOf(call.store, call.me.uuid).default_method = methodOf(call, call.body.method_id).id ?? undefined
    },
  },
  {
    method: 'POST', path: '/api/v1/payments/cr/password/send-code', servers: ['cr'], message: '验证码已发送',
    answer({ store, me, body }: Call<Wire<typeof CrPasswordSendCodeRequest>>) {
      if (!me.phone) throw new Refusal('手机号为空，请先完善资料')
      walletOf(store, me.uuid).passwordChange = { type: body.verification_type }
    },
  },
  {
    method: 'POST', path: '/api/v1/payments/cr/password/verify-code', servers: ['cr'],
    answer({ store, me, body }: Call<Wire<typeof CrPasswordVerifyCodeRequest>>): Wire<typeof CrPasswordVerifyCodeResponse> {
      const { passwordChange } = walletOf(store, me.uuid)
      if (passwordChange?.type !== body.verification_type) throw new Refusal('请先获取验证码')
      checkCode(body.code)
      passwordChange.verification_id = randomInt(1, 1_000_000)
      return { message: '验证成功', verification_id: passwordChange.verification_id }
    },
  },
  {
    method: 'POST', path: '/api/v1/payments/cr/password/set', servers: ['cr'], message: '设置成功',
    answer({ store, me, body }: Call<Wire<typeof CrPasswordSetRequest>>) {
      const wallet = walletOf(store, me.uuid)
      if (wallet.passwordChange?.verification_id !== body.verification_id) throw new Refusal('验证已失效，请重新验证手机号')
      if (!/^\d{6}$/.test(body.password) || body.password !== body.confirm_password) throw new Refusal('请输入6位付款密码')
      wallet.paymentPasswordHash = hashPassword(body.password, me.uuid)
      delete wallet.passwordChange
    },
  },
  {
    method: 'POST', path: '/api/v1/alipay/wallet/recharge', servers: ['cg'],
    answer({ store, me, body: { amount } }: Call<Wire<typeof AlipayRechargeRequest>>): Wire<typeof CrWalletRechargeResponse> {
      if (!(amount > 0)) throw new Refusal('请输入正确的金额')
      const trade_no = randomUUID()
      const id = FIRST_RECHARGE + Object.values(store.trades).filter(({ kind }) => kind === 'recharge').length
      const subject = '钱包充值'
      store.trades[trade_no] = { kind: 'recharge', id, uuid: me.uuid, amount, subject, payment_id: ALIPAY, status: 'open' }
      const order = { out_trade_no: trade_no, total_amount: amount.toFixed(2), subject }
      return { order_id: String(id), amount, payment_info: new URLSearchParams(order).toString() }
    },
  },
]
