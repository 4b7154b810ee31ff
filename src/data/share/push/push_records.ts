import { decimal, list, oneOf, optional, text, whole } from '@/core/wire/readers'
import { type Read, record, type Sent } from '@/core/wire/record'
import { userRoles } from '@/domain/user_role'

const Receipt = record({
  name: optional(text),
  url: optional(text),
})

/** What happened to an order. Which fields are there depends on `msg_type`. */
export type PushMessage = Read<typeof PushMessage>
export const PushMessage = record({
  order_id: optional(whole),
  /** Where the caregiver is. */
  latitude: optional(decimal),
  longitude: optional(decimal),
  /** The fee, conversion or overtime that waits for the care receiver's consent, with its price and name. */
  request_id: optional(whole),
  amount: optional(decimal),
  expense: optional(text),
  receipt_list: optional(list(Receipt)),
  order_status: optional(text),
  complete_type: optional(text),
  service_type: optional(whole),
  image: optional(text),
  cr_name: optional(text),
  service_address: optional(text),
  order_expires_at: optional(text),
  expense_request_status: optional(whole),
  expense_rejection_reason: optional(text),
  /** The code of a `PushMessageType`. */
  msg_type: optional(text),
  condition_description: optional(text),
  hospital_name: optional(text),
  subject_name: optional(text),
  reminder_title: optional(text),
  reminder_content: optional(text),
  remaining_free_checkup_companion: optional(whole),
  remaining_free_visit_companion: optional(whole),
})

export type RegisterDeviceRequest = Sent<typeof RegisterDeviceRequest>
export const RegisterDeviceRequest = record({ uuid: text, role: oneOf(userRoles), registration_id: text })

/** A step of an order, about which the server tells the other party. */
export type SharePushSendRequest = Sent<typeof SharePushSendRequest>
export const SharePushSendRequest = record({
  uuid: text,
  order_id: optional(whole),
  /** The code of a `PushMessageType`. */
  msg_type: text,
  /** The fee, conversion or overtime for which consent is asked or given. */
  request_id: optional(whole),
  role: oneOf(userRoles),
  /** When the step was taken. */
  event_time: text,
})
