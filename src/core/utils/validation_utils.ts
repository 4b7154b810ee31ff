import { formatDate, lastDayOfMonth, parseDateTime } from './date_utils'

/** The message to show under a field, or `null` when its text is valid. */
export type Validator = (text: string | null | undefined) => string | null

export const validatePhone: Validator = (text) => {
  if (!text?.trim()) return '手机号不能为空'
  return /^1[1-9]\d{9}$/.test(text.trim()) ? null : '请输入有效的手机号'
}

const validateMeasure = (name: string, lowest: number, highest: number, unit: string): Validator => (text) => {
  if (!text?.trim()) return `${name}不能为空`
  const value = /^[-+]?[\d.]+$/.test(text.trim()) ? Number(text) : Number.NaN
  if (Number.isNaN(value)) return '请输入有效的数字'
  if (value < lowest) return `${name}不能低于${lowest}${unit}`
  return value > highest ? `${name}不能高于${highest}${unit}` : null
}

export const validateWeight = validateMeasure('体重', 2, 200, 'kg')
export const validateHeight = validateMeasure('身高', 50, 250, 'cm')

const inDigits = (date: Date) => Number(formatDate(date, 'yyyyMMdd'))

/** Full years; a birthday today counts. */
export function calculateAge(birthDate: Date): number {
  return Math.floor((inDigits(new Date()) - inDigits(birthDate)) / 10_000)
}

/** Takes eight digits with whatever separators between them. */
export const validateBirthDate: Validator = (text) => {
  if (!text?.trim()) return '生日不能为空'
  const digits = text.replace(/\D/g, '')
  if (digits.length !== 8) return '请输入8位数字的生日，格式：YYYYMMDD'
  const year = Number(digits.slice(0, 4))
  const month = Number(digits.slice(4, 6))
  const day = Number(digits.slice(6))
  const thisYear = Number(formatDate(new Date(), 'yyyy'))
  if (year < 1900 || year > thisYear) return `年份应在1900-${thisYear}之间`
  if (month < 1 || month > 12) return '月份应在1-12之间'
  const lastDay = lastDayOfMonth(year, month)
  if (day < 1 || day > lastDay) return `日期应在1-${lastDay}之间`
  const birthDate = parseDateTime(digits, 'yyyyMMdd')
  if (birthDate > new Date()) return '生日不能是未来日期'
  return calculateAge(birthDate) > 150 ? '年龄应在0-150岁之间' : null
}
