import { decimal, flag, list, optional, text, whole } from '@/core/wire/readers'
import { type Read, record, type Sent } from '@/core/wire/record'
import { bookedFieldsInFull, FeeInfo, Report } from '@/data/share/order/order_records'

const Invoice = record({ invoice_name: optional(text), invoice_url: optional(text) })

/** A cost during the visit. The caregiver asks the care receiver to agree to it. */
export type RequestingFee = Read<typeof RequestingFee>
export const RequestingFee = record({
  request_id: optional(whole),
  fee_name: optional(text),
  fee_amount: optional(decimal),
  invoices: optional(list(Invoice)),
})

const FeeDetail = record({
  fee_name: optional(text),
  price: optional(decimal),
  hours: optional(whole),
  unit_price: optional(decimal),
})

/** The service has taken longer than booked. The care receiver is asked to agree to the extra cost. */
export type RequestingFeeOvertime = Read<typeof RequestingFeeOvertime>
export const RequestingFeeOvertime = record({
  request_id: optional(whole),
  overtime: optional(text),
  overtime_note: optional(text),
  price: optional(decimal),
  fee_detail: optional(list(FeeDetail)),
})

/** A check-up at home has shown that the person should see a doctor. The caregiver asks to turn it into an accompaniment. */
export type RequestingFeeConvert = Read<typeof RequestingFeeConvert>
export const RequestingFeeConvert = record({
  request_id: optional(whole),
  price: optional(decimal),
  hospital_name: optional(text),
  subject_name: optional(text),
  condition_description: optional(text),
  inspection_content: optional(text),
  /** How many free accompaniments the membership has left. */
  free_checkup_companion_remaining: optional(whole),
})

/** A reason that the care receiver can give when they refuse a request. */
const RefuseItem = record({ title: text, note: text, id: whole })

/** The running order as the care receiver, or their family, follows it. */
export type CrOrderProgressResponse = Read<typeof CrOrderProgressResponse>
export const CrOrderProgressResponse = record({
  ...bookedFieldsInFull,
  /** The id of a `ServiceType`. */
  service_type: whole,
  service_name: text,
  cg_name: optional(text),
  cg_level_name: optional(text),
  cg_phone_number: optional(text),
  cg_id: optional(whole),
  cg_avatar: optional(text),
  cg_latitude: optional(decimal),
  cg_longitude: optional(decimal),
  cg_gender: optional(text),
  cg_score: optional(decimal),
  cg_labels: optional(list(text)),
  cg_about: optional(list(optional(text))),
  cr_name: text,
  cr_phone_number: optional(text),
  cr_address: optional(text),
  cr_latitude: optional(decimal),
  cr_longitude: optional(decimal),
  order_id: whole,
  order_time: text,
  order_actual_start_time: optional(text),
  order_schedule_end_time: optional(text),
  order_schedule_start_time: optional(text),
  service_fees: optional(list(FeeInfo)),
  total_price: optional(decimal),
  hospital_latitude: optional(decimal),
  hospital_longitude: optional(decimal),
  condition_description: optional(text),
  bath_type_name: optional(text),
  /** Whether the caregiver is travelling. */
  is_on_the_way: flag,
  reports: optional(list(Report)),
  requesting_fee: optional(RequestingFee),
  refuse_items: optional(list(RefuseItem)),
  requesting_fee_convert: optional(RequestingFeeConvert),
  requesting_fee_overtime: optional(RequestingFeeOvertime),
  inspection_content: optional(text),
})

/** Where the clock of the service stands. */
export type CrOrderServiceStatusResponse = Read<typeof CrOrderServiceStatusResponse>
export const CrOrderServiceStatusResponse = record({
  /** The code of a `ServiceTimingUiStatus`. */
  status_code: optional(text),
  status_name: optional(text),
  hours: optional(whole),
  note: optional(text),
  service_start_time: optional(text),
  service_end_time: optional(text),
  service_schedule_end_time: optional(text),
})

export const CrRequestAuthorizeRequest = record({
  uuid: text,
  request_id: optional(whole),
  payment_id: optional(whole),
  payment_type: optional(whole),
  checkup_accompany_used: optional(flag),
})

/** Without a `payString`, the wallet has paid. With one, the person still has to pay in Alipay, which it opens. */
export type CrRequestAuthorizeResponse = Read<typeof CrRequestAuthorizeResponse>
export const CrRequestAuthorizeResponse = record({
  amount: optional(decimal),
  pay_string: optional(text),
  trade_no: optional(text),
})

export const CrRequestRejectRequest = record({ uuid: text, request_id: optional(whole), reject_id: whole })

/** A problem that the care receiver reports. `type` is 1, or 2 for the answer to a report of the caregiver. */
export const CrOrderExceptionRequest = record({ uuid: text, id: whole, type: whole, exception: text })

/** Scores go up to 5 stars, in steps of a half; 0 means not rated. */
export type CrOrderResearchRequest = Sent<typeof CrOrderResearchRequest>
export const CrOrderResearchRequest = record({
  uuid: text,
  order_id: whole,
  service_score: decimal,
  cg_score: decimal,
  comment: optional(text),
})
