import { decimal, flag, list, mapped, optional, text, whole, withDefault } from '@/core/wire/readers'
import { type Read, record } from '@/core/wire/record'

/** A need of the care receiver, or a question about them with its answer. */
export type OptionInfo = Read<typeof OptionInfo>
export const OptionInfo = record({
  option_name: optional(text),
  option_status: withDefault(flag, false),
  option_note: optional(text),
  extra_infos: optional(list(text)),
})

export type FeeInfo = Read<typeof FeeInfo>
export const FeeInfo = record({ fee_name: optional(text), fee_amount: optional(decimal) })

export const Report = record({ report_name: optional(text), report_url: optional(text) })

/** Facts of some services: where both parties meet, why a check-up was booked, to which service it was converted. */
export const ConvertedService = mapped(record({
  transportation_home_type: optional(text),
  /** The id of a `TransportationHomeType`. */
  transportation_home_type_id: optional(whole),
  inspection_content: optional(text),
  /** The id of the `ServiceType` that it was converted to. */
  converted_service_id: optional(whole),
  /** Whether the care receiver has agreed to the conversion. A server may name the new service before that. */
  converted_authorized: optional(flag),
}), ({ convertedAuthorized, convertedServiceId, ...service }) =>
  ({ ...service, convertedServiceId: convertedAuthorized === false ? null : convertedServiceId }))

/** The booked facts that every caregiver may see before taking the order. Which of them are there depends on the service. */
export const bookedFields = {
  hospital_name: optional(text),
  subject_name: optional(text),
  /** The id of a `RegistrationType`. */
  registration_type: optional(whole),
  ancillaries: optional(list(text)),
  daily_care_options: optional(list(OptionInfo)),
  daily_activity_options: optional(list(OptionInfo)),
  daily_service_period_name: optional(text),
  /** With 24, the service runs from a start to an end time. With fewer, it has dates, and a start and end for each day. */
  daily_hours: optional(whole),
  service_start_time: optional(text),
  service_end_time: optional(text),
  daily_start_time: optional(text),
  daily_end_time: optional(text),
  service_start_date: optional(text),
  service_end_date: optional(text),
  service_days_amount: optional(whole),
}

export type Booked = Read<ReturnType<typeof record<typeof bookedFields>>>

/** All booked facts. Only the care receiver and the caregiver of the order may see them. */
export const bookedFieldsInFull = {
  ...bookedFields,
  known_diseases: optional(list(text)),
  check_options: optional(list(OptionInfo)),
  surgery_name: optional(text),
  surgery_location: optional(text),
  /** Fees that the caregiver asked for during the visit. */
  request_fees: optional(list(FeeInfo)),
}
export type BookedInFull = Read<ReturnType<typeof record<typeof bookedFieldsInFull>>>
