import { decimal, flag, list, optional, text, whole } from '@/core/wire/readers'
import { type Read, record } from '@/core/wire/record'
import { AmountDetail } from '@/data/share/pay/bill_records'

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
  /** What was decided about a refund. */
  refund_conclusion: optional(text),
  /** What the platform keeps of it. */
  service_fee: optional(decimal),
  refund_amount: optional(decimal),
})
