import type { Wire } from '@/core/wire/record'
import type {
  CrExecutePaymentResponse, CrOrderExecutePaymentRequest, CrPaymentResponse, CrVerifyPasswordRequest,
} from '@/data/share/pay/pay_records'
import { ServiceType } from '@/domain/service_type'

import { type Call, type Endpoint, Refusal } from '../endpoint'
import { orderOf } from '../world/orders'
import { charge, checkPaymentPassword, methodsOf, settle } from '../world/payments'

export const payments: Endpoint[] = [
  {
    method: 'GET', path: '/api/v1/payments/cr/methods', servers: ['cr'],
    answer: ({ store, me }): Wire<typeof CrPaymentResponse> => ({ payment_method: methodsOf(store, me.uuid) }),
  },
  {
    method: 'POST', path: '/api/v1/payments/cr/password/verify', servers: ['cr'],
    answer: ({ store, me, body }: Call<Wire<typeof CrVerifyPasswordRequest>>) => checkPaymentPassword(store, me.uuid, body.password),
  },
  {
    method: 'POST', path: '/api/v1/payments/cr/execute-payment', servers: ['cr'],
    answer({ store, me, body }: Call<Wire<typeof CrOrderExecutePaymentRequest>>): Wire<typeof CrExecutePaymentResponse> {
      const { form, price } = orderOf(store, body.order_id, me.uuid)
      return charge(store, {
        kind: 'order',
        id: body.order_id,
        uuid: me.uuid,
        amount: price.total_price,
        subject: ServiceType.fromId(form.service_id)?.label ?? '',
        payment_id: body.payment_method_id ?? form.payment_id ?? 0,
      }, body.payment_password ?? undefined)
    },
  },
  {
    // The played Alipay reads a payment here, and carries it out with the next call.
    method: 'GET', path: '/sandbox/trades/:no', servers: ['web'], bare: true,
    answer({ store, params }) {
      const trade = store.trades[params.no ?? '']
      if (!trade) throw new Refusal('交易不存在', 404)
      return trade
    },
  },
  {
    method: 'POST', path: '/sandbox/trades/:no/pay', servers: ['web'],
    answer: ({ store, params }) => settle(store, params.no ?? ''),
  },
]
