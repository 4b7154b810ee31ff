import type { Wire } from '@/core/wire/record'
import type {
  CgMyWalletResponse, CgPaymentDetailResponse, CgPaymentResponse, CgPaymentSetRequest, CgPaymentSupportResponse,
  CgPaymentUnbindRequest, CgWithdrawalRequest, CgWithdrawalResponse,
} from '@/data/cg/wallet/cg_wallet_records'
import type { AlipayAuthResponse } from '@/data/share/pay/pay_records'

import { type Call, type Endpoint, Refusal } from '../endpoint'
import { billsOf } from '../world/bills'
import { authorize, cgWalletOf, makeMain, payoutAccount, startAuthorization, unbind, withdraw } from '../world/payouts'

const PAYMENTS = '/api/v1/payments/cg'
const ALIPAY = '/api/v1/alipay/payout-methods'

export const cgWallet: Endpoint[] = [
  {
    method: 'GET', path: `${PAYMENTS}/wallet-info`, servers: ['cg'],
    answer({ store, me }): Wire<typeof CgMyWalletResponse> {
      const { balance, accounts } = cgWalletOf(store, me.uuid)
      return { balance, payment_method: accounts, recent_bill: billsOf(store, me.uuid).slice(0, 5).map(({ id, bill }) => ({ ...bill, id })) }
    },
  },
  {
    method: 'GET', path: `${PAYMENTS}/methods`, servers: ['cg'],
    answer: ({ store, me }): Wire<typeof CgPaymentResponse> => ({ payment_method: cgWalletOf(store, me.uuid).accounts }),
  },
  {
    method: 'GET', path: `${PAYMENTS}/method-support`, servers: ['cg'],
    answer: ({ store }): Wire<typeof CgPaymentSupportResponse> => ({ payment: store.payoutKinds }),
  },
  {
    method: 'GET', path: `${PAYMENTS}/method-detail`, servers: ['cg'],
    answer: ({ store, me, query }): Wire<typeof CgPaymentDetailResponse> => payoutAccount(store, me.uuid, Number(query.id)),
  },
  {
    method: 'POST', path: `${PAYMENTS}/method-set`, servers: ['cg'],
    answer: ({ store, me, body }: Call<Wire<typeof CgPaymentSetRequest>>) => makeMain(store, me.uuid, body.id),
  },
  {
    method: 'POST', path: `${PAYMENTS}/method-unbind`, servers: ['cg'],
    answer: ({ store, me, body }: Call<Wire<typeof CgPaymentUnbindRequest>>) => unbind(store, me.uuid, body.id),
  },
  {
    method: 'POST', path: `${PAYMENTS}/withdrawal`, servers: ['cg'],
    answer: ({ store, me, body }: Call<Wire<typeof CgWithdrawalRequest>>): Wire<typeof CgWithdrawalResponse> =>
      ({ id: withdraw(store, me.uuid, { id: body.payment_method_id, amount: body.amount }) }),
  },
  {
    method: 'GET', path: `${ALIPAY}/auth-url`, servers: ['cg'],
    answer({ store, me }): Wire<typeof AlipayAuthResponse> {
      const state = startAuthorization(store, me.uuid)
      return { state, auth_url: `/pages/payout?state=${state}`, app_jump_url: `alipays://payout?state=${state}` }
    },
  },
  {
    method: 'GET', path: `${ALIPAY}/auth-result`, servers: ['cg'],
    answer({ store, me }) {
      if (!cgWalletOf(store, me.uuid).authorization?.isAgreed) throw new Refusal('授权未完成')
    },
  },
  {
    // The played Alipay calls this when the caregiver has agreed to payouts there.
    method: 'POST', path: '/sandbox/authorizations/:state', servers: ['web'], bare: true,
    answer: ({ store, params }) => authorize(store, params.state ?? ''),
  },
]
