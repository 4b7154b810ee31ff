import type { Wire } from '@/core/wire/record'
import type { bookedFieldsInFull, OptionInfo, Report } from '@/data/share/order/order_records'
import { TransportationHomeType } from '@/domain/order_options'
import { OrderType } from '@/domain/order_type'
import { ServiceType } from '@/domain/service_type'

import { written } from '../scene/dates'
import { districts } from '../scene/districts'
import type { Order, OrderForm } from '../scene/orders'
import type { Store } from '../space'

type Booked = { [Key in keyof typeof bookedFieldsInFull]?: Wire<(typeof bookedFieldsInFull)[Key]> }

const periodOf = (store: Store, { service_id, daily_service_period_ids }: OrderForm) =>
  store.orderOptions[service_id ?? '']?.daily_service_periods
    ?.find(({ period_id }) => period_id === daily_service_period_ids?.period_id)

const isBath = ({ service_id }: OrderForm) => ServiceType.fromId(service_id)?.isBath

/** An order is for now unless it was booked by appointment. It becomes urgent when no caregiver takes it in time. */
export const typeOf = ({ form, urgency }: Order): OrderType => {
  if (urgency) return OrderType[urgency]
  return form.service_start_type_id === OrderType.appointment.id ? OrderType.appointment : OrderType.instant
}

/** The app sends the kind of a bath as the period of the day. */
export const bathTypeOf = ({ form }: Order) => isBath(form) ? form.daily_service_period_ids?.period_id : undefined

/** What was booked, in words: the form has only the ids of what was chosen. */
export function bookingOf(store: Store, order: Order): Booked {
  const { form, requests } = order
  const { start, end } = scheduleOf(store, order)
  const { ancillary_options, daily_care_options, daily_activity_options, check_options } =
    store.orderOptions[form.service_id ?? ''] ?? {}
  const extraCare = { option_name: '其它需求', option_status: true, option_note: form.extra_care_info }
  return {
    hospital_name: store.hospitals[form.hospital_id ?? '']?.name,
    subject_name: form.subject_name,
    registration_type: form.registration_type_id,
    ancillaries: ancillary_options
      ?.filter(({ ancillary_id }) => form.ancillary_option_ids?.includes(ancillary_id))
      .map(({ ancillary_name }) => ancillary_name),
    daily_care_options: daily_care_options
      ?.map(({ care_id, care_name, care_note }): Wire<typeof OptionInfo> =>
        ({ option_name: care_name, option_note: care_note, option_status: form.daily_care_option_ids?.includes(care_id) }))
      .concat(form.extra_care_info ? extraCare : []),
    daily_activity_options: daily_activity_options?.map(({ activity_id, activity_name, activity_note }) => ({
      option_name: activity_name,
      option_note: activity_note,
      option_status: form.daily_activity_option_ids?.includes(activity_id),
    })),
    daily_service_period_name: isBath(form) ? undefined : periodOf(store, form)?.period_name,
    daily_hours: form.daily_hours,
    service_start_time: start,
    service_end_time: end,
    daily_start_time: form.daily_start_time,
    daily_end_time: form.daily_end_time,
    service_start_date: form.service_start_date,
    service_end_date: form.service_end_date,
    service_days_amount: form.service_days,
    known_diseases: form.known_diseases,
    check_options: check_options?.map(({ check_id, check_name, check_children }) => {
      const chosen = (id: number) => form.check_options?.find((choice) => choice.check_id === id)
      const children = check_children?.filter(({ child_id }) => chosen(child_id)) ?? []
      return {
        option_name: check_name,
        option_status: Boolean(chosen(check_id)),
        extra_infos: [...chosen(check_id)?.check_more_info ?? [], ...children.map(({ child_name }) => child_name)],
      }
    }),
    surgery_name: form.surgery_name,
    surgery_location: form.surgery_position,
    request_fees: Object.values(requests ?? {})
      .filter(({ kind, expense_request_status }) => kind === 'fee' && expense_request_status === 2)
      .map(({ expense, amount }) => ({ fee_name: expense, fee_amount: amount })),
  }
}

/** The photos of documents that the care receiver sent with the order. */
export const materialsOf = ({ materials }: Store, { form }: Order): Wire<typeof Report>[] | undefined =>
  form.report_ids?.map((id, index) => ({ report_name: `资料${index + 1}`, report_url: materials[id]?.url }))

/** The ids of "医院" among the `daily_service_type` of all services. */
const HOSPITAL_PLACES = [47, 49]

/** The caregiver comes to a hospital instead of a home. */
export const isInHospital = ({ transportation_home_type_id, daily_service_type_id }: OrderForm) =>
  transportation_home_type_id === TransportationHomeType.hospital.id || HOSPITAL_PLACES.includes(daily_service_type_id ?? 0)

export const meetingHospitalOf = ({ hospitals }: Store, form: OrderForm) =>
  isInHospital(form) ? hospitals[form.hospital_id ?? ''] : undefined

/** Where the care receiver needs the service. If the address has no coordinates, this is the middle of its district. */
export function placeOf({ form }: Order) {
  const { cr_address_latitude: latitude, cr_address_longitude: longitude } = form
  if (latitude && longitude) return { latitude, longitude }
  return districts.find(({ code }) => Number(code) === form.cr_district_id)
}

/** The servers write a moment with a "T" between date and time, the order form with a space. */
const spaced = (moment: string) => moment.replace('T', ' ')

/** When the booked service begins and ends. A service of several days ends with the work of its last day. */
export function scheduleOf(store: Store, { form, created_at }: Order): { start: string; end: string } {
  const at = (date?: string | null) => date && form.daily_start_time && `${date} ${form.daily_start_time}`
  const start = form.service_start_date_time || at(form.service_start_date) || spaced(created_at)
  const lastStart = at(form.service_end_date) || start
  const hours = form.daily_hours ?? periodOf(store, form)?.period_hours ?? 2
  const end = new Date(Date.parse(`${lastStart.replace(' ', 'T')}+08:00`) + hours * 3_600_000)
  return { start, end: spaced(written(end)) }
}
