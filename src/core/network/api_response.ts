import { QLogger } from '@/core/services/q_logger'
import { Unreadable } from '@/core/wire/readers'

import { AppException, FAILED } from './app_exception'

export type FromJson<T> = (json: unknown) => T

/** The envelope: what our two servers wrap around nearly every answer. */
export interface ApiResponse<T> {
  readonly code: number
  readonly message: string
  readonly error: string
  readonly data: T | null
  /** The server has sent data, but of another kind than expected. `data` is `null` then, too. */
  readonly unreadable: boolean
  readonly success: boolean
  /** Set if the server refused what was asked, with its sentence as the message. `null` after a success. */
  readonly refusal: AppException | null
}

export const isObject = (json: unknown): json is Record<string, unknown> =>
  typeof json === 'object' && json !== null && !Array.isArray(json)

const textOf = (value: unknown) => (typeof value === 'string' ? value : JSON.stringify(value))

function codeOf(value: unknown): number {
  if (typeof value === 'number') return Math.trunc(value)
  return typeof value === 'string' && /^[+-]?\d+$/.test(value.trim()) ? Number(value) : 0
}

function flagOf(value: unknown): boolean {
  if (typeof value === 'string') return value === '1' || value.toLowerCase() === 'true'
  return value === true || (typeof value === 'number' && value !== 0)
}

/** Names the field that can't be read, never its value: the log must not hold personal data. */
const placeOf = (error: unknown) => (error instanceof Unreadable && error.place.join('.')) || 'unexpected kind'

/** Reads the envelope, however the server spells it. Without `fromJson` the data stays as it came. */
export function readApiResponse<T>(json: unknown, fromJson = (data: unknown) => data as T): ApiResponse<T> {
  if (!isObject(json)) return readApiResponse({})
  const givenCode = json.code ?? json.status ?? null
  const code = codeOf(givenCode)
  // Code 0 means success, even beside `success: false`. That counts only where no code was sent.
  const coded = givenCode === null ? json.success == null : code === 0 || (code >= 200 && code <= 299)
  let data: T | null = null
  let unreadable = false
  try {
    data = json.data == null ? null : fromJson(json.data)
  } catch (error) {
    unreadable = true
    QLogger.e(`数据类型转换失败: ${placeOf(error)}`)
  }
  const success = flagOf(json.success) || coded
  const words = textOf(json.message ?? json.msg ?? '')
  const message = words || (success ? '操作成功' : FAILED)
  const error = textOf(json.error ?? json.err ?? '')
  const refusal = success ? null : new AppException(message, { code, data: json.data ?? null })
  return { code, message, error, data, unreadable, success, refusal }
}

/** Reads a list, the list within a page of results, or a single record. Items of a list that can't be read are left out. */
export function parseList<T>(payload: unknown, fromJson: FromJson<T>): T[] {
  const items = isObject(payload) ? payload.data : payload
  if (!Array.isArray(items)) return [fromJson(payload)]
  return items.filter(isObject).flatMap((item) => {
    try {
      return [fromJson(item)]
    } catch (error) {
      QLogger.e(`列表项解析失败: ${placeOf(error)}`)
      return []
    }
  })
}
