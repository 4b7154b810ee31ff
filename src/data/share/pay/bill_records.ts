import { decimal, list, optional, text, whole, withDefault } from '@/core/wire/readers'
import { type Read, record } from '@/core/wire/record'

/** One bill in the list of a care receiver or a caregiver. */
export type BillRecord = Read<typeof BillRecord>
const bill = {
  service_name: optional(text),
  time: optional(text),
  /** 1: the person gets the money. Anything else: they pay it. */
  type: optional(whole),
  /** A bill without an order can't be opened. */
  order_id: optional(whole),
  amount: optional(decimal),
  id: optional(whole),
  /** 1: the platform still has to review the bill. */
  approval_state: optional(whole),
  /** The server wants it back, together with the order's id, when the bill is opened. */
  order_type: optional(text),
}
export const BillRecord = record(bill)

/** A bill in a list of several pages. */
export type ListedBill = Read<typeof ListedBill>
const ListedBill = record({ ...bill, id: whole })

/**
 * By this, the list knows a bill again when a newer one has pushed it to the next page. The id alone isn't enough: the server
 * may number payments, fees, memberships and withdrawals apart.
 */
export const keyOfBill = ({ orderType, type, id, time }: ListedBill): string => [orderType, type, id, time].join('-')

export const MyBillRecordResponse = record({ total: whole, bill_records: withDefault(list(ListedBill), []) })

/** One part of an amount. Type 1 is added, any other type is subtracted. */
export type AmountDetail = Read<typeof AmountDetail>
export const AmountDetail = record({ name: optional(text), type: optional(whole), amount: optional(decimal) })
