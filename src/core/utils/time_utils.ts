import { currentDateTimeIsWithinOrAfter } from './date_utils'

const day = 1440

/** Minutes since midnight. */
function parseTime(time: string): number {
  const [, hour, minute] = /^([01]?\d|2[0-3]):([0-5]?\d)$/.exec(time) ?? []
  if (hour === undefined) throw new RangeError('Not a time of the form HH:mm')
  return Number(hour) * 60 + Number(minute)
}

/** Negative, 0 or positive as `a` is earlier in the day than, equal to or later than `b`. */
export function compare(a: string, b: string): number {
  return parseTime(a) - parseTime(b)
}

/** Hours begun between two times of the same day. */
export function calculateTimeHours(a: string, b: string): number {
  return Math.ceil(Math.abs(compare(a, b)) / 60)
}

/** Hours begun from start to end; an end earlier than the start is on the next day. */
export function calculateTimeHoursAllowNextDay(start: string, end: string): number {
  const minutes = compare(end, start)
  return Math.ceil((minutes < 0 ? minutes + day : minutes) / 60)
}

/** Lenient: a bare "7" is seven o'clock, and what is no number counts as 0. `null` when there is no time. */
export function addMinutes(time: string | null | undefined, minutes: number): string | null {
  if (!time?.trim()) return null
  const [hour = 0, minute = 0] = time.split(':').map((part) => Number(part) || 0)
  const total = (((hour * 60 + minute + minutes) % day) + day) % day
  return [Math.floor(total / 60), total % 60].map((part) => String(part).padStart(2, '0')).join(':')
}

/** Whether a "yyyy-MM-dd HH:mm:ss" is past, unreadable or less than an hour ahead: 59 whole minutes at most. */
export function isWithinOneHourOrAfter(text: string): boolean {
  return currentDateTimeIsWithinOrAfter(text, 'yyyy-MM-dd HH:mm:ss', { timeGapMinutes: 59 })
}
