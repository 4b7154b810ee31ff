import { lastDayOfMonth } from '@/core/utils/date_utils'

// Days are texts of the form "yyyy-MM-dd" and months of "yyyy-MM": comparing the texts compares the dates.

const twoDigits = (value: number) => String(value).padStart(2, '0')
const numbers = (month: string) => month.split('-').map(Number) as [year: number, month: number]

export const monthOf = (day: string) => day.slice(0, 7)

/** The day itself, or the nearest one from `first` to `last`. */
export const dayWithin = (day: string, first: string, last: string) => (day < first ? first : day > last ? last : day)

export function addMonths(month: string, months: number): string {
  const [year, number] = numbers(month)
  const count = year * 12 + number - 1 + months
  return `${Math.floor(count / 12)}-${twoDigits((count % 12) + 1)}`
}

export const daysOf = (month: string) =>
  Array.from({ length: lastDayOfMonth(...numbers(month)) }, (_, index) => `${month}-${twoDigits(index + 1)}`)

/** From 0 for a Sunday to 6. */
export const weekdayOf = (day: string) => new Date(`${day}T00:00Z`).getUTCDay()
