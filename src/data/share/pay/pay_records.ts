import { decimal, flag, list, optional, text, whole } from '@/core/wire/readers'
import { type Read, record } from '@/core/wire/record'

/** Type 2 is paid in Alipay. */
export type PaymentMethod = Read<typeof PaymentMethod>
export const PaymentMethod = record({
  icon_url: optional(text),
  name: optional(text),
  id: optional(whole),
  default: optional(flag),
  arrival_time: optional(text),
  type: optional(whole),
  /** The payment password goes with the payment. */
  need_password: optional(flag),
})

export type CrPaymentResponse = Read<typeof CrPaymentResponse>
export const CrPaymentResponse = record({ payment_method: list(PaymentMethod) })

export interface CrVerifyPasswordRequest {
  uuid: string
  password: string
}

export interface CrOrderExecutePaymentRequest {
  uuid: string
  clientType: 'android'
  orderId: number
  paymentPassword?: string
  paymentMethodId?: number
}

/** Paid, unless there is a `payString`: that opens Alipay, where the person pays. */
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
