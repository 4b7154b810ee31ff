import { decimal, list, optional, text, whole, withDefault } from '@/core/wire/readers'
import { type Read, record } from '@/core/wire/record'
import { bookedFieldsInFull, ConvertedService, FeeInfo } from '@/data/share/order/order_records'

/** A report. In this answer, its fields are named like those of a receipt. */
export type OrderReport = Read<typeof OrderReport>
const OrderReport = record({ receipt_name: optional(text), receipt_url: optional(text) })

/** One of the care receiver's own orders, with all that the server tells them about it. */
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
  /** 2: cancelled by the platform, because no caregiver took the order. */
  order_cancel_type_id: optional(whole),
  /** The id of an `OrderCompleteType`. */
  order_complete_type_id: optional(whole),
  order_time: text,
  order_schedule_start_time: optional(text),
  order_schedule_end_time: optional(text),
  order_actual_start_time: optional(text),
  order_actual_end_time: optional(text),
  cr_name: text,
  cr_address: withDefault(text, ''),
  cr_phone_number: withDefault(text, ''),
  cg_name: optional(text),
  cg_gender: optional(text),
  cg_level_name: optional(text),
  /** 0 until somebody has rated the caregiver. */
  cg_score: optional(decimal),
  service_fees: optional(list(FeeInfo)),
  /** The id of a `BathType`. */
  bath_type: optional(whole),
  reports: optional(list(OrderReport)),
  /** The id of the health record about this visit, once there is one. */
  visit_record_id: optional(whole),
  converted_service: optional(ConvertedService),
  total_price: optional(decimal),
  /** 0 until the order is paid. Older servers don't send it. */
  paid_status: optional(whole),
  /** The `type` of the `PaymentMethod` that the care receiver chose when they placed the order. */
  payment_type: optional(whole),
})
