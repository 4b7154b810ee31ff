import { decimal, flag, lenient, list, optional, text, whole, withDefault } from '@/core/wire/readers'
import { type Read, record, type Sent } from '@/core/wire/record'

/** The `type` of a payment method or a payout account that uses Alipay. */
export const ALIPAY = 2

export type PaymentMethod = Read<typeof PaymentMethod>
export const PaymentMethod = record({
  icon_url: optional(text),
  name: optional(text),
  id: optional(whole),
  default: optional(flag),
  arrival_time: optional(text),
  type: optional(whole),
  /** Whether the person has to enter their payment password. */
  need_password: optional(flag),
})

export const CrPaymentResponse = record({ payment_method: withDefault(list(PaymentMethod), []) })

export const CrVerifyPasswordRequest = record({ uuid: text, password: text })

export type CrOrderExecutePaymentRequest = Sent<typeof CrOrderExecutePaymentRequest>
export const CrOrderExecutePaymentRequest = record({
  uuid: text,
  client_type: withDefault(text, 'android'),
  order_id: whole,
  payment_password: optional(text),
  payment_method_id: optional(whole),
})

/** Without a `payString`, the payment is done. With one, the person still has to pay in Alipay, which it opens. */
export type CrExecutePaymentResponse = Read<typeof CrExecutePaymentResponse>
export const CrExecutePaymentResponse = record({
  amount: optional(decimal),
  instructions: optional(text),
  pay_string: optional(text),
  payment_method: optional(text),
  payment_type: optional(text),
  trade_no: optional(text),
  balance_after: optional(decimal),
  transaction_id: optional(text),
  message: optional(text),
  membership_start: optional(text),
  membership_end: optional(text),
})

/** What the server sends along when it refuses a payment because the wallet holds too little. */
export const WalletTooSmall = lenient(record({ current_balance: optional(decimal) }), null)

/** `id` is the membership level. Without a payment method, `payment_id` and `payment_type` are 0. */
export type CrMembershipExecutePaymentRequest = Sent<typeof CrMembershipExecutePaymentRequest>
export const CrMembershipExecutePaymentRequest = record({
  uuid: text,
  id: whole,
  amount: text,
  payment_id: whole,
  payment_type: whole,
  password: optional(text),
  coupon_code: optional(text),
})

export const AlipayRechargeRequest = record({ uuid: text, amount: decimal, role: text })

/** `paymentInfo` is the order string that opens Alipay. */
export type CrWalletRechargeResponse = Read<typeof CrWalletRechargeResponse>
export const CrWalletRechargeResponse = record({
  order_id: optional(text),
  amount: optional(decimal),
  payment_info: optional(text),
})

/** `appJumpUrl` opens Alipay, where the caregiver allows payouts to their account. */
export type AlipayAuthResponse = Read<typeof AlipayAuthResponse>
export const AlipayAuthResponse = record({ auth_url: text, app_jump_url: text, state: text })
