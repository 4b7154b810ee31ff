import * as z from 'zod/mini'

/** `order_id` on the wire is `orderId` in the code. */
export type Camel<Key extends string> = Key extends `${infer Head}_${infer Tail}` ? `${Head}${Capitalize<Camel<Tail>>}` : Key

type Shape = Record<string, z.ZodMiniType>
type Fields<S extends Shape> = { [K in keyof S & string as Camel<K>]: z.output<S[K]> }

export interface RecordReader<Wire, Value> extends z.ZodMiniType<Value, Wire> {
  /** Throws when a value is of another kind than declared. */
  read(json: unknown): Value
}

/** What a record looks like in the app. */
export type Read<R extends z.ZodMiniType> = z.output<R>
/** What a server sends for it. */
export type Wire<R extends z.ZodMiniType> = z.input<R>

const camel = (key: string) => key.replace(/_+([a-z0-9])/g, (_, letter: string) => letter.toUpperCase())
const snake = (key: string) => key.replace(/[A-Z]/g, (letter) => `_${letter.toLowerCase()}`)

const rename = (value: object, name: (key: string) => string) =>
  Object.fromEntries(Object.entries(value).map(([key, item]) => [name(key), item]))

/** Declares a record once, in the names of the wire. Keys that it does not name are left out. */
export function record<S extends Shape>(shape: S): RecordReader<z.input<z.ZodMiniObject<S>>, Fields<S>> {
  const reader = z.pipe(z.object(shape), z.transform((value) => rename(value, camel)))
  return Object.assign(reader, { read: (json: unknown) => reader.parse(json) }) as never
}

/** The same value in the names of the wire, records inside it too. `undefined` is left out, `null` is sent. */
export function toWire(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(toWire)
  if (typeof value !== 'object' || value === null || Object.getPrototypeOf(value) !== Object.prototype) return value
  return Object.fromEntries(
    Object.entries(value).filter(([, item]) => item !== undefined).map(([key, item]) => [snake(key), toWire(item)]),
  )
}
