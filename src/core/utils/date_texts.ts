import { formatDate, readDate } from './date_utils'

type Maybe<T> = T | null | undefined

const day = String.raw`(?<yyyy>\d{4})-?(?<MM>\d{2})-?(?<dd>\d{2})`
const time = String.raw`(?<HH>\d{2}):?(?<mm>\d{2})(?::?(?<ss>\d{2}(?:\.\d+)?))?`
const zone = String.raw`(?<zone>Z|[+-]\d{2}(?::?\d{2})?)`
const serverForm = new RegExp(`^${day}(?:[T ]?${time})?${zone}?$`, 'i')

/**
 * Reads what the servers send: ISO texts, also with a blank for the "T", and 8, 12 or 14 bare digits. A time without a
 * zone is China's. `null` for anything else.
 */
export function stringToDate(text: Maybe<string>): Date | null {
  return readDate(text?.trim() ?? '', serverForm)
}

/** An empty text when there is no date or none that can be read. */
export function formattedTime(value: Maybe<string | Date>, pattern: string): string {
  const date = typeof value === 'string' ? stringToDate(value) : value
  return date ? formatDate(date, pattern) : ''
}

export const formattedYMDTime = (value: Maybe<string | Date>) => formattedTime(value, 'yyyy-MM-dd')
export const formattedYMDHMTime = (value: Maybe<string | Date>) => formattedTime(value, 'yyyy-MM-dd HH:mm')
export const formattedMDYTime = (value: Maybe<string | Date>) => formattedTime(value, 'MM/dd/yyyy')
export const formatted2HMMDY = (value: Maybe<string | Date>) => formattedTime(value, 'HH:mm MM/dd/yyyy')
export const formattedServiceStatusYMDHM = (value: Maybe<string | Date>) => formattedYMDHMTime(value) || '--'

/** Writes a moment as the servers read it. */
export const toServerTime = (date: Date) => formatDate(date, 'yyyy-MM-ddTHH:mm:ss.SSS')

/** A length of time as "HH:mm:ss" without its sign; the hours go beyond 24. */
export function formattedHHMMSS(milliseconds: number): string {
  const seconds = Math.floor(Math.abs(milliseconds) / 1000)
  return [seconds / 3600, (seconds / 60) % 60, seconds % 60]
    .map((part) => String(Math.floor(part)).padStart(2, '0'))
    .join(':')
}
