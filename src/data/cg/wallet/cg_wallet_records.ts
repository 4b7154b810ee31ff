import { decimal, flag, list, optional, text, whole, withDefault } from '@/core/wire/readers'
import { type Read, record, type Sent } from '@/core/wire/record'
import { BillRecord } from '@/data/share/pay/bill_records'
import { PaymentMethod } from '@/data/share/pay/pay_records'

export type CgMyWalletResponse = Read<typeof CgMyWalletResponse>
export const CgMyWalletResponse = record({
  balance: withDefault(decimal, 0),
  monthly_earnings: optional(decimal),
  payment_method: optional(list(PaymentMethod)),
  recent_bill: optional(list(BillRecord)),
})

/** The accounts to which a caregiver can withdraw money. */
export const CgPaymentResponse = record({ payment_method: optional(list(PaymentMethod)) })

/** A kind of account that a caregiver can add. To add one of type 2, they agree in Alipay. */
export type CgPaymentSupportItem = Read<typeof CgPaymentSupportItem>
export const CgPaymentSupportItem = record({ name: text, type: whole, icon_url: text })

export const CgPaymentSupportResponse = record({ payment: optional(list(CgPaymentSupportItem)) })

export type CgPaymentDetailResponse = Read<typeof CgPaymentDetailResponse>
export const CgPaymentDetailResponse = record({
  name: optional(text),
  icon_url: optional(text),
  description: optional(text),
})

export const CgPaymentSetRequest = record({ uuid: text, id: whole, default: flag })

export const CgPaymentUnbindRequest = record({ uuid: text, id: whole })

export type CgWithdrawalRequest = Sent<typeof CgWithdrawalRequest>
export const CgWithdrawalRequest = record({ uuid: text, payment_method_id: whole, amount: decimal })

export const CgWithdrawalResponse = record({ id: whole })
