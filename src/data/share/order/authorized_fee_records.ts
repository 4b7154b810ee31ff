import { decimal, list, optional, text, whole, withDefault } from '@/core/wire/readers'
import { type Read, record } from '@/core/wire/record'

const FeeReceipt = record({ receipt_name: text, receipt_thumbnail: text, receipt_url: text })

/** A fee that the care receiver has agreed to during the visit. */
export type AuthorizedFee = Read<typeof AuthorizedFee>
const AuthorizedFee = record({
  fee_name: text,
  fee_amount: decimal,
  fee_time: optional(text),
  fee_receipts: optional(list(FeeReceipt)),
})

export const AuthorizedFeeResponse = record({ total: optional(whole), authorized_fees: withDefault(list(AuthorizedFee), []) })
