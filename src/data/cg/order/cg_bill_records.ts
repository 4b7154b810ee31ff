import { decimal, list, optional, text, whole } from '@/core/wire/readers'
import { type Read, record } from '@/core/wire/record'
import { AmountDetail } from '@/data/share/pay/bill_records'

export type CgBillDetailResponse = Read<typeof CgBillDetailResponse>
export const CgBillDetailResponse = record({
  service_name: text,
  /** When the order was completed. */
  time: optional(text),
  order_id: whole,
  amount: decimal,
  /** 1: the platform still has to review the bill. */
  approval_state: whole,
  amount_detail: list(AmountDetail),
})
