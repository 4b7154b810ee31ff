import { addDays, formatDate } from '@/core/utils/date_utils'

export type DateTimePickerStyle = 'DATE_ONLY' | 'TIME_ONLY' | 'DATE_TIME'

export interface Range {
  readonly style: DateTimePickerStyle
  readonly minDateTime: Date
  readonly maxDateTime: Date
}

/** What stands in the middle of the wheels. */
export interface Choice {
  readonly day: Date
  readonly hour: number
  readonly minute: number
}

const STEP = 5

const dayOf = (date: Date) => formatDate(date, 'yyyy-MM-dd')
const hourOf = (date: Date) => Number(formatDate(date, 'HH'))
const minuteOf = (date: Date) => Number(formatDate(date, 'mm'))
export const isSameDay = (a: Date, b: Date) => dayOf(a) === dayOf(b)
const steps = (from: number, end: number, step: number) =>
  Array.from({ length: Math.ceil((end - from) / step) }, (_, index) => from + index * step)

/** The minimum and the same time of the days after it, as long as that is not later than the maximum. */
export function offeredDays({ minDateTime, maxDateTime }: Range): Date[] {
  const days = [minDateTime]
  for (let day = addDays(minDateTime, 1); day <= maxDateTime; day = addDays(day, 1)) days.push(day)
  return days
}

/** On the day of the minimum, earlier hours are left out. `TIME_ONLY` is for some other day, so it has all hours. */
export function offeredHours({ style, minDateTime }: Range, day: Date): number[] {
  const isFirstDay = style !== 'TIME_ONLY' && isSameDay(day, minDateTime)
  return steps(isFirstDay ? hourOf(minDateTime) : 0, 24, 1)
}

/** Minutes before the minimum are left out. The last step of an hour always stays, so that no hour is without a minute. */
export function offeredMinutes(range: Range, { day, hour }: Pick<Choice, 'day' | 'hour'>): number[] {
  const { style, minDateTime } = range
  const isFirstHour = style !== 'TIME_ONLY' && isSameDay(day, minDateTime) && hour === hourOf(minDateTime)
  const first = isFirstHour ? Math.ceil(minuteOf(minDateTime) / STEP) * STEP : 0
  return steps(Math.min(first, 60 - STEP), 60, STEP)
}

/** When another day or hour is chosen, the hours or minutes of it begin at their first entry. */
export function chooseHour(range: Range, day: Date, hour = offeredHours(range, day)[0]!): Choice {
  return { day, hour, minute: offeredMinutes(range, { day, hour })[0]! }
}

/** The offered choice that is nearest to a wanted moment. */
export function chooseNear(range: Range, wanted: Date): Choice {
  const moment = new Date(Math.min(Math.max(+wanted, +range.minDateTime), +range.maxDateTime))
  const days = offeredDays(range)
  const day = days.find((offered) => isSameDay(offered, moment)) ?? days[0]!
  const hour = offeredHours(range, day).find((offered) => offered === hourOf(moment))
  const choice = chooseHour(range, day, hour)
  const minute = Math.round(minuteOf(moment) / STEP) * STEP
  return offeredMinutes(range, choice).includes(minute) ? { ...choice, minute } : choice
}
