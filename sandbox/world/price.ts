import type { Wire } from '@/core/wire/record'
import type { FeeDetail } from '@/data/cr/order/cr_order_form_records'
import { MembershipType } from '@/domain/membership'
import { TransportationHomeType } from '@/domain/order_options'
import { isForDays } from '@/domain/service_type'

import { Refusal } from '../endpoint'
import type { OrderForm, Price } from '../scene/orders'
import type { Store } from '../space'

const NIGHT = { from: 22, to: 33 }

/** Takes away the tiny errors of sums of floating-point numbers. */
export const inCents = (amount: number) => Math.round(amount * 100) / 100

/** What one visit costs. A members' price of 0 means that the service has no price for members. */
export function servicePrices(store: Store, uuid: string, serviceId: number | null | undefined) {
  const { name = '', prices } = store.services.find(({ id }) => id === serviceId) ?? {}
  const price = prices?.price ?? 0
  const isMember = MembershipType.fromLabel(store.memberships[uuid]?.level)?.paysMembersPrice ?? false
  return { name: name ?? '', unit: prices?.unit ?? '', price, memberPrice: prices?.membership_price || price, isMember }
}

/** How many of the hours lie between 22:00 and 9:00 of the next day. */
function nightHours(start: string | null | undefined, hours: number): number {
  const [hour, minute] = (start ?? '').split(':').map(Number)
  if (hour === undefined || minute === undefined || hours >= 24) return 0
  const from = hour + minute / 60
  return Math.ceil(Math.max(0, Math.min(from + hours, NIGHT.to) - Math.max(from, NIGHT.from)))
}

/**
 * The price of an order, worked out from what is offered now. Of the prices that the app has sent, only the wanted
 * discount counts.
 */
export function priceOf(store: Store, uuid: string, form: OrderForm): Price {
  const options = store.orderOptions[form.service_id ?? '']
  if (!options) throw new Refusal('该服务暂时无法预约')
  const { name, price, memberPrice, isMember } = servicePrices(store, uuid, form.service_id)
  const isDaily = isForDays(form.service_id)
  const days = isDaily ? form.service_days ?? 0 : 1
  const { checkup_accompany_remaining = 0, home_visit_remaining = 0 } = store.memberships[uuid] ?? {}
  if (form.checkup_accompany_used && !checkup_accompany_remaining) throw new Refusal('免费体检陪同次数已用完')
  if (form.home_visit_used && !home_visit_remaining) throw new Refusal('免费上门检查次数已用完')
  const isFree = form.checkup_accompany_used || form.home_visit_used
  const details: Wire<typeof FeeDetail>[] = []

  if (isDaily) details.push({ name })
  else if (isFree) details.push({ name, price: 0 })
  else if (isMember && memberPrice < price) details.push({ name, price: memberPrice, original_price: price })
  else details.push({ name, price })

  const add = (name: string, unit_price: number, perDay: boolean) => details.push(perDay && isDaily
    ? { name, price: inCents(unit_price * days), unit_price, service_days: days }
    : { name, price: unit_price })

  const { transportation_home: fetching } = options
  if (fetching && form.transportation_home_type_id === TransportationHomeType.useService.id) {
    add(fetching.title, fetching.price, false)
  }
  const period = options.daily_service_periods?.find(({ period_id }) =>
    period_id === form.daily_service_period_ids?.period_id)
  if (period) add(period.period_name, period.period_price, true)
  for (const { care_id, care_name, care_price } of options.daily_care_options ?? []) {
    if (form.daily_care_option_ids?.includes(care_id)) add(care_name, care_price, true)
  }
  for (const { activity_id, activity_name, activity_price } of options.daily_activity_options ?? []) {
    if (form.daily_activity_option_ids?.includes(activity_id)) add(activity_name, activity_price, true)
  }
  for (const { ancillary_id, ancillary_name, price, need_request } of options.ancillary_options ?? []) {
    if (!need_request && form.ancillary_option_ids?.includes(ancillary_id)) add(ancillary_name, price, false)
  }
  const start = form.daily_start_time ?? form.service_start_date_time?.split(' ')[1]
  const service_night_hours_per_day = nightHours(start, period?.period_hours ?? 0)
  const nightPrice = Number(options.night_unit_price ?? 0)
  if (nightPrice && service_night_hours_per_day) {
    details.push({
      name: '夜间服务费',
      price: inCents(nightPrice * service_night_hours_per_day * days),
      unit_price: nightPrice,
      service_days: days,
      service_night_hours_per_day,
    })
  }

  const sum = inCents(details.reduce((total, line) => total + (line.price ?? 0), 0))
  const wanted = isFree ? 0 : form.price_related_info.discount_used ?? 0
  const discount = inCents(Math.max(0, Math.min(wanted, store.wallets[uuid]?.discount_balance ?? 0, sum)))
  if (discount) details.push({ name: '推广订单折扣', price: -discount })
  return { total_price: inCents(sum - discount), details, discount }
}
