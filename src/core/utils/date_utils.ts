const minute = 60_000
const day = 1440 * minute

/** Every date and time of the app is China's, wherever the phone is: that is where the services take place. */
const CHINA = '+08:00'
const CHINA_AHEAD = 480 * minute

/** Whether the phone's clock shows another time than China's. */
// eslint-disable-next-line no-restricted-properties -- the phone's time is what is asked for
export const isPhoneElsewhere = () => new Date().getTimezoneOffset() !== -CHINA_AHEAD / minute

/** Knows `yyyy`, `MM`, `dd`, `HH`, `mm`, `ss`, `SSS` and the weekday `E`. An invalid date gives an empty text. */
export function formatDate(date: Date, pattern: string): string {
  if (Number.isNaN(date.getTime())) return ''
  const there = new Date(date.getTime() + CHINA_AHEAD)
  const [yyyy, MM, dd, HH, mm, ss, SSS] = there.toISOString().split(/\D/)
  const fields: Record<string, string | undefined> = {
    yyyy, MM, dd, HH, mm, ss, SSS, E: `周${'日一二三四五六'.charAt(there.getUTCDay())}`,
  }
  return pattern.replace(/yyyy|MM|dd|HH|mm|ss|SSS|E/g, (field) => fields[field] ?? '')
}

/** The same time of another day; China doesn't change its clocks. */
export const addDays = (date: Date, days: number) => new Date(date.getTime() + days * day)

export function lastDayOfMonth(year: number, month: number): number {
  return new Date(Date.UTC(year, month, 0)).getUTCDate()
}

/**
 * Reads a text by a form with the groups `yyyy`, `MM`, `dd` and, as needed, `HH`, `mm`, `ss` and `zone`. Without a zone
 * the time is China's. `null` when the text doesn't fit or there is no such date: `new Date` alone would take 31 February
 * for a day in March.
 */
export function readDate(text: string, form: RegExp): Date | null {
  const fields = form.exec(text)?.groups
  if (!fields) return null
  const { yyyy, MM, dd, HH = '00', mm = '00', ss = '00', zone = CHINA } = fields
  const offset = zone.length === 3 ? `${zone}:00` : zone // a database may write "+08"
  const date = new Date(`${yyyy}-${MM}-${dd}T${HH}:${mm}:${ss}${offset}`)
  return Number.isNaN(date.getTime()) || Number(dd) > lastDayOfMonth(Number(yyyy), Number(MM)) ? null : date
}

/** Throws when the text has another form or names a date that does not exist. */
export function parseDateTime(text: string, pattern: string): Date {
  const form = pattern.replace(/yyyy|MM|dd|HH|mm|ss/g, (field) => `(?<${field}>\\d{${field.length}})`)
  const date = readDate(text, new RegExp(`^${form}$`))
  if (!date) throw new RangeError(`Not a date of the form ${pattern}`)
  return date
}

function detectFormat(text: string): string {
  if (/\d{4}-\d{2}-\d{2} \d{2}:\d{2}/.test(text)) return 'yyyy-MM-dd HH:mm'
  if (/\d{4}-\d{2}-\d{2}/.test(text)) return 'yyyy-MM-dd'
  throw new RangeError('Unsupported date format')
}

/** Negative, 0 or positive as `a` is earlier than, equal to or later than `b`: two dates, or two dates with a time. */
export function compare(a: string, b: string): number {
  const pattern = detectFormat(a)
  if (pattern !== detectFormat(b)) throw new RangeError('Cannot compare different formats')
  return parseDateTime(a, pattern).getTime() - parseDateTime(b, pattern).getTime()
}

/** Days from one "yyyy-MM-dd" to another, both counted. */
export function calculateDateDays(a: string, b: string): number {
  return Math.abs(compare(a, b)) / day + 1
}

/** Days begun from one "yyyy-MM-dd HH:mm" to another, at least one. */
export function calculateDateTimeDays(a: string, b: string): number {
  return Math.max(1, Math.ceil(Math.abs(compare(a, b)) / day))
}

/** Whether a moment is past, or at most `timeGapMinutes` whole minutes ahead. */
export function isWithinOrAfter(moment: Date, timeGapMinutes: number): boolean {
  return Math.trunc((moment.getTime() - Date.now()) / minute) <= timeGapMinutes
}

/** Like `isWithinOrAfter`, but for a text. One that can't be read counts as past. */
export function currentDateTimeIsWithinOrAfter(text: string, pattern: string, { timeGapMinutes = 0 } = {}): boolean {
  try {
    return isWithinOrAfter(parseDateTime(text, pattern), timeGapMinutes)
  } catch {
    return true
  }
}
