import { anything, decimal, integer, looseDecimal, mapped, nullable, optional, text, whole, withDefault } from '@/core/wire/readers'
import { type Read, record, type Sent } from '@/core/wire/record'

/** One task of a running order. The server decides which tasks an order has. */
export type CgOrderTask = Read<typeof CgOrderTask>
export const CgOrderTask = record({
  task_name: withDefault(text, ''),
  task_description: withDefault(text, ''),
  /** With "未完成" or "进行中" the task is open, with anything else it is done. */
  task_status: withDefault(text, ''),
  /** Counted from 1. */
  task_ranking: withDefault(integer, 0),
  /** The id of a `TaskCode`. */
  task_id: withDefault(integer, 0),
})

/** `action`: what to do after a completed task: "refresh_task_list", "start_timer" or "check_overtime_fee_status". */
export const CgOrderTaskCompleteResponse = record({ action: optional(text) })

/** Where the clock of the service stands. */
export type CgOrderServiceStatusResponse = Read<typeof CgOrderServiceStatusResponse>
export const CgOrderServiceStatusResponse = record({
  /** The code of a `ServiceTimingUiStatus`. */
  status_code: optional(text),
  status_name: optional(text),
  service_duration_hour: optional(whole),
  note: optional(text),
  service_start_time: optional(text),
  service_schedule_end_time: optional(text),
  service_end_time: optional(text),
  service_actual_duration_minute: optional(whole),
  overtime_duration_minute: optional(whole),
  overtime_fee: optional(decimal),
  night_service_fee: optional(decimal),
})

/** For overtime fees, the server may send numbers as text, and misspell `hours` and `unit_price`. */
const looseInteger = mapped(looseDecimal, (value) => (value === null ? null : Math.trunc(value)))

const CgOvertimeFeeDetail = mapped(record({
  fee_name: optional(text),
  price: looseDecimal,
  hours: looseInteger,
  horurs: looseInteger,
  unit_price: looseDecimal,
  unit_pirce: looseDecimal,
}), ({ horurs, unitPirce, ...line }) => ({ ...line, hours: line.hours ?? horurs, unitPrice: line.unitPrice ?? unitPirce }))

const isObject = (item: unknown) => typeof item === 'object' && item !== null && !Array.isArray(item)

/** The fee for overtime. It has the same fields before and after the care receiver was asked to agree to it. */
export type CgOvertimeFeeResponse = Read<typeof CgOvertimeFeeResponse>
export const CgOvertimeFeeResponse = record({
  /** Absent until the care receiver was asked. */
  request_id: looseInteger,
  /** Has the values of `expense_request_status` in `CgExpenseRequestStatusResponse`. */
  request_status: looseInteger,
  note: optional(text),
  fee_detail: mapped(anything, (lines) =>
    (Array.isArray(lines) ? lines.filter(isObject).map((line) => CgOvertimeFeeDetail.read(line)) : [])),
  price: looseDecimal,
})

/** The id of the new request that the care receiver has to answer. */
export const CgRequestResponse = record({ id: withDefault(integer, 0) })

export type CgExpenseRequestStatusResponse = Read<typeof CgExpenseRequestStatusResponse>
export const CgExpenseRequestStatusResponse = record({
  amount: withDefault(decimal, 0),
  /** The care receiver's answer. 2: authorized, 3: rejected. */
  expense_request_status: withDefault(integer, 0),
  expense_rejection_reason: optional(text),
})

export const CgOrderTaskCompleteRequest = record({ order_id: whole, task_id: whole, uuid: text })

/** `typeId` 1 leads to the care receiver's home, 2 to the hospital, 3 back home with the care receiver. */
export type CgOrderSetOutRequest = Sent<typeof CgOrderSetOutRequest>
export const CgOrderSetOutRequest = record({
  uuid: text,
  type_id: whole,
  order_id: whole,
  task_id: whole,
  latitude: optional(decimal),
  longitude: optional(decimal),
})

export const CgOrderStepRequest = record({ order_id: whole, uuid: text })

export const CgEmergencyCallRequest = record({ uuid: text, call_time: text })

export type CgOrderConvertRequest = Omit<Sent<typeof CgOrderConvertRequest>, 'uuid'>
export const CgOrderConvertRequest = record({
  uuid: text, hospital_id: whole, subject_name: text, condition_description: text,
})

export type CgOrderHospitalUpdateRequest = Omit<Sent<typeof CgOrderHospitalUpdateRequest>, 'uuid'>
export const CgOrderHospitalUpdateRequest = record({
  uuid: text, hospital_id: whole, hospital_name: text, subject_name: nullable(text),
})

/** A problem that the caregiver reports. `type` is 1, or 2 for the answer to a report of the care receiver. */
export const CgOrderExceptionRequest = record({ exception: text, uuid: text, id: whole, type: whole })

export type CgWorkReport = Omit<Sent<typeof CgWorkReportRequest>, 'uuid' | 'orderId' | 'taskId'>
export const CgWorkReportRequest = record({
  uuid: text,
  order_id: whole,
  task_id: whole,
  work_summary: optional(text),
  task_execution_summary: optional(text),
  problems_and_solutions: optional(text),
})
