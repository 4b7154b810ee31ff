const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && [Object.prototype, null].includes(Object.getPrototypeOf(value))

/** Equal by value: dates, and plain records and lists entry by entry; everything else by identity. */
export function same(a: unknown, b: unknown): boolean {
  if (Object.is(a, b)) return true
  if (Array.isArray(a) && Array.isArray(b)) return a.length === b.length && a.every((item, index) => same(item, b[index]))
  if (a instanceof Date && b instanceof Date) return a.getTime() === b.getTime()
  if (!isRecord(a) || !isRecord(b)) return false
  const keys = Object.keys(a)
  return keys.length === Object.keys(b).length && keys.every((key) => key in b && same(a[key], b[key]))
}

/** Whether a record has all the values of `part`. A missing value counts like an empty text. */
export const says = <Part extends object>(record: { readonly [Name in keyof Part]: unknown }, part: Part): boolean =>
  (Object.keys(part) as (keyof Part)[]).every((name) => same(record[name] ?? '', part[name] ?? ''))
