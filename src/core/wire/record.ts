import { type Read, type Reader, readPart, type Sent, Unreadable, type Wire } from './readers'

export type { Read, Sent, Wire }

/** `order_id` on the wire is `orderId` in the code. */
export type Camel<Key extends string> = Key extends `${infer Head}_${infer Tail}` ? `${Head}${Capitalize<Camel<Tail>>}` : Key

type Shape = Record<string, Reader>
type Name<Key> = Camel<Key & string>
type Fields<S extends Shape> = { [Key in keyof S as Name<Key>]: Read<S[Key]> }

/** Lets `Given` have only keys that `Known` has. All others would silently not be sent. */
export type Only<Known, Given> = Given & Known & { readonly [Name in Exclude<keyof Given, keyof Known>]: never }

/** Keys whose value may be `undefined` may be left out, too. */
type Loose<Value> =
  & { [Key in keyof Value as undefined extends Value[Key] ? never : Key]: Value[Key] }
  & { [Key in keyof Value as undefined extends Value[Key] ? Key : never]?: Value[Key] }

const camel = (key: string) => key.replace(/_+([a-z0-9])/g, (_, letter: string) => letter.toUpperCase())

/**
 * Declares what a server answers or is sent, once and in the names of the wire. Keys that it does not name are left
 * out, in both directions.
 */
export function record<S extends Shape>(shape: S): Reader<
  Fields<S>, Loose<{ [Key in keyof S]: Wire<S[Key]> }>, Loose<{ [Key in keyof S as Name<Key>]: Sent<S[Key]> }>
> {
  // The readers are looked up late: a record may contain itself.
  const names = Object.keys(shape).map((key) => [key, camel(key)] as const)
  const each = (change: (key: string, name: string) => [string, unknown]) =>
    Object.fromEntries(names.map(([key, name]) => change(key, name))) as never
  return {
    read(json) {
      if (typeof json !== 'object' || json === null || Array.isArray(json)) throw new Unreadable()
      const values = json as Record<string, unknown>
      return each((key, name) => [name, readPart(key, shape[key]!, values[key])])
    },
    write: (value) => each((key, name) => [key, shape[key]!.write((value as Record<string, unknown>)[name])]),
  }
}
