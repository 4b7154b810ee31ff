import { decimal, list, optional, text, whole } from '@/core/wire/readers'
import { type Read, record } from '@/core/wire/record'
import { bookedFieldsInFull, ConvertedService, FeeInfo } from '@/data/share/order/order_records'

/** Here reports travel under the names of receipts. */
export type OrderReport = Read<typeof OrderReport>
const OrderReport = record({ receipt_name: optional(text), receipt_url: optional(text) })

/** One of the care receiver's own orders, with all that they may know of it. */
export type CrOrderDetailResponse = Read<typeof CrOrderDetailResponse>
export const CrOrderDetailResponse = record({
  ...bookedFieldsInFull,
  service_name: text,
  /** The id of a `ServiceType`. */
  service_type: whole,
  order_id: whole,
  /** The id of an `OrderStatus`. */
  order_status: whole,
  /** "处理中", "批准" or "已完成". */
  order_refund_status: optional(text),
  /** 2: nobody took it. */
  order_cancel_type_id: optional(whole),
  /** The id of an `OrderCompleteType`. */
  order_complete_type_id: optional(whole),
  order_time: text,
  order_schedule_start_time: optional(text),
  order_schedule_end_time: optional(text),
  order_actual_start_time: optional(text),
  order_actual_end_time: optional(text),
  cr_name: text,
  cr_address: text,
  cr_phone_number: text,
  cg_name: optional(text),
  cg_gender: optional(text),
  cg_level_name: optional(text),
  /** 0 while nobody has rated them. */
  cg_score: optional(decimal),
  service_fees: optional(list(FeeInfo)),
  /** The id of a `BathType`. */
  bath_type: optional(whole),
  reports: optional(list(OrderReport)),
  /** Of the visit that the order became. */
  visit_record_id: optional(whole),
  converted_service: optional(ConvertedService),
  total_price: optional(decimal),
  /** 0 until it was paid; absent on older servers. */
  paid_status: optional(whole),
  /** The type of the `PaymentMethod` that was chosen at first. */
  payment_type: optional(whole),
})
