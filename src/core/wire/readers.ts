declare const wire: unique symbol

/** What `write` gives: in the names of the wire, and ready to be sent. The app only hands it on. */
export interface Written<Wire = unknown> {
  readonly [wire]: Wire
}

/** One kind of value: what the app makes of its JSON, and how it is sent. */
export interface Reader<Value = any, Wire = any, Given = any> {
  /** Throws `Unreadable` for another kind than declared. */
  read(json: unknown): Value
  write(value: Given): Written<Wire>
}

/** What the app reads. */
export type Read<R extends Reader> = ReturnType<R['read']>
/** What the app gives to be sent. */
export type Sent<R extends Reader> = Parameters<R['write']>[0]
/** The type of what travels on the wire. */
export type Wire<R extends Reader> = ReturnType<R['write']>[typeof wire]

/** Names the field that can't be read, never its value: the log must not hold personal data. */
export class Unreadable extends Error {
  readonly place: readonly (string | number)[]

  constructor(...place: (string | number)[]) {
    super(`unreadable: ${place.join('.')}`)
    this.place = place
  }
}

/** Reads one part of a value. If it can't be read, the error names it. */
export function readPart<R extends Reader>(place: string | number, reader: R, json: unknown): Read<R> {
  try {
    return reader.read(json)
  } catch (error) {
    throw error instanceof Unreadable ? new Unreadable(place, ...error.place) : error
  }
}

const asItIs = (value: unknown) => value as Written<never>

function kind<Value, Wire = Value>(fits: (json: unknown) => boolean, change = (json: Wire) => json as unknown as Value) {
  const read = (json: unknown) => {
    if (!fits(json)) throw new Unreadable()
    return change(json as Wire)
  }
  return { read, write: asItIs } as Reader<Value, Wire, Value>
}

const isNumber = (json: unknown) => typeof json === 'number'
const isText = (json: unknown) => typeof json === 'string'

/** `text`, `flag`, `decimal` and `oneOf` take exactly their JSON kind. Anything else makes the record unreadable. */
export const text = kind<string>(isText)
export const flag = kind<boolean>((json) => typeof json === 'boolean')
export const decimal = kind<number>(isNumber)
export const oneOf = <const Text extends string>(texts: readonly Text[]) => kind<Text>((json) => texts.includes(json as Text))

/** Takes any JSON, for a `mapped` reader that judges it by itself. */
export const anything = kind<unknown>(() => true)

/** A whole number from any JSON number, its fraction dropped. */
export const whole = kind<number>(isNumber, Math.trunc)

/** A whole number. One with a fraction makes the record unreadable. */
export const integer = kind<number>(Number.isInteger)

/** A text that may travel as a number; a whole number carries no ".0". */
export const looseText = kind<string, number | string>((json) => isNumber(json) || isText(json), String)

/** A number that may travel as text; `null` for anything else. */
export const looseDecimal = kind<number | null, unknown>(() => true, (value) => {
  const number = typeof value === 'string' && value.trim() ? Number(value) : value
  return typeof number === 'number' && Number.isFinite(number) ? number : null
})

/** Reads `null` when the key is absent or null. For `null` and `undefined`, nothing is sent. */
export const optional = <R extends Reader>(reader: R):
  Reader<Read<R> | null, Wire<R> | null | undefined, Sent<R> | null | undefined> => ({
  read: (json) => (json == null ? null : reader.read(json)),
  write: (value) => (value == null ? asItIs(undefined) : reader.write(value)),
})

/** Like `optional`, but sends `null`: some servers want to see the key even when there is no value. */
export const nullable = <R extends Reader>(reader: R):
  Reader<Read<R> | null, Wire<R> | null, Sent<R> | null | undefined> => ({
  read: optional(reader).read,
  write: (value) => (value == null ? asItIs(null) : reader.write(value)),
})

/** `fallback` when the key is absent or null, or when nothing was given to send. */
export const withDefault = <R extends Reader>(reader: R, fallback: Read<R>):
  Reader<Read<R>, Wire<R> | null | undefined, Sent<R> | null | undefined> => ({
  read: (json) => (json == null ? fallback : reader.read(json)),
  write: (value) => reader.write(value ?? fallback),
})

/** Reads `fallback` for what can't be read, so that one bad value doesn't make the whole record unreadable. */
export const lenient = <R extends Reader, Fallback>(reader: R, fallback: Fallback):
  Reader<Read<R> | Fallback, Wire<R>, Sent<R>> => ({
  read(json) {
    try {
      return reader.read(json)
    } catch {
      return fallback
    }
  },
  write: reader.write,
})

function listOf<R extends Reader>(reader: R, readItems: (items: unknown[]) => Read<R>[]) {
  const { read } = kind(Array.isArray, readItems)
  const write = (items: readonly Sent<R>[]) => asItIs(items.map((item) => reader.write(item)))
  return { read, write } as Reader<Read<R>[], Wire<R>[], readonly Sent<R>[]>
}

export const list = <R extends Reader>(reader: R) =>
  listOf(reader, (items) => items.map((item, index) => readPart(index, reader, item)))

/** A list whose unreadable items are left out. */
export const readableItems = <R extends Reader>(reader: R) => listOf(reader, (items) => items.flatMap((item) => {
  try {
    return [reader.read(item)]
  } catch {
    return []
  }
}))

/** For answers only: what was read, in another form. */
export const mapped = <R extends Reader, Value>(reader: R, change: (value: Read<R>) => Value): Reader<Value, Wire<R>, never> =>
  ({ read: (json) => change(reader.read(json)), write: asItIs })
