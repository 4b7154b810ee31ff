import { decimal, flag, list, optional, text, whole } from '@/core/wire/readers'
import { type Read, record } from '@/core/wire/record'
import { AmountDetail, BillRecord } from '@/data/share/pay/bill_records'
import { PaymentMethod } from '@/data/share/pay/pay_records'

export type CrMyWalletResponse = Read<typeof CrMyWalletResponse>
export const CrMyWalletResponse = record({
  balance: optional(decimal),
  payment_method: optional(list(PaymentMethod)),
  recent_bill: optional(list(BillRecord)),
  /** Whether the person has set a payment password. */
  payment_password: optional(flag),
})

export type CrPaymentMethodDetailResponse = Read<typeof CrPaymentMethodDetailResponse>
export const CrPaymentMethodDetailResponse = record({
  name: optional(text),
  account: optional(text),
  description: optional(text),
  icon_url: optional(text),
})

export const CrSetDefaultMethodRequest = record({ uuid: text, method_id: whole, default: flag })

/** A code that was asked for to set a password can't be used to change one, nor the other way round. */
export type PasswordChange = 'set_password' | 'change_password'
export const CrPasswordSendCodeRequest = record({ uuid: text, force_resend: flag, verification_type: text })
export const CrPasswordVerifyCodeRequest = record({ uuid: text, verification_type: text, code: text })

/** `verification_id` allows one request that sets the new password. */
export const CrPasswordVerifyCodeResponse = record({ message: optional(text), verification_id: optional(whole) })

export const CrPasswordSetRequest = record({ uuid: text, password: text, confirm_password: text, verification_id: whole })

export type CrBillDetailResponse = Read<typeof CrBillDetailResponse>
export const CrBillDetailResponse = record({
  service_name: optional(text),
  start_time: optional(text),
  end_time: optional(text),
  order_id: optional(whole),
  amount: optional(decimal),
  payment_method: optional(text),
  amount_detail: optional(list(AmountDetail)),
  under_review: optional(flag),
  /** What the platform has decided about a refund. */
  refund_conclusion: optional(text),
  /** The part of the refund that the platform keeps. */
  service_fee: optional(decimal),
  refund_amount: optional(decimal),
})
