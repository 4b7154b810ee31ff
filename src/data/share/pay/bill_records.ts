import { decimal, list, optional, text, whole, withDefault } from '@/core/wire/readers'
import { type Read, record } from '@/core/wire/record'

/** One line in the bills of either role. */
export type BillRecord = Read<typeof BillRecord>
const bill = {
  service_name: optional(text),
  time: optional(text),
  /** 1 brings money; anything else costs it. */
  type: optional(whole),
  /** Without one the bill can't be opened. */
  order_id: optional(whole),
  amount: optional(decimal),
  id: optional(whole),
  /** 1 waits for its review. */
  approval_state: optional(whole),
  /** Goes back to the server with the id. */
  order_type: optional(text),
}
export const BillRecord = record(bill)

/** Known by its id when a newer one pushes it to the next page. */
export type ListedBill = Read<typeof ListedBill>
const ListedBill = record({ ...bill, id: whole })

export const MyBillRecordResponse = record({ total: whole, bill_records: withDefault(list(ListedBill), []) })

/** What an amount is made of; type 1 is added, anything else taken off. */
export type AmountDetail = Read<typeof AmountDetail>
export const AmountDetail = record({ name: optional(text), type: optional(whole), amount: optional(decimal) })
