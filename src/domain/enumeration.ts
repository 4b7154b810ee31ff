/** One value of a fixed set: a frozen singleton, compared by identity. */
export type Member<Name extends string, Fields> = Readonly<Fields> & {
  readonly name: Name
  /** Its position in the order of declaration. */
  readonly index: number
}

/** The type of an enumeration's members. It may have the same name as the enumeration. */
export type MemberOf<Enumeration extends { readonly values: readonly unknown[] }> = Enumeration['values'][number]

/** Makes a lookup: the first member whose field is the value, else the one named `otherwise`, else `null`. */
interface Find<Name extends string, Fields> {
  <Key extends keyof Fields>(key: Key): (value: Fields[Key] | null | undefined) => Member<Name, Fields> | null
  <Key extends keyof Fields>(key: Key, otherwise: Name): (value: Fields[Key] | null | undefined) => Member<Name, Fields>
}

/** Declares a fixed set of values that the servers know by a code or a text, with its lookups. */
export function enumeration<Name extends string, Fields extends object, Lookups extends object = object>(
  table: Record<Name, Fields>,
  lookups?: (find: Find<Name, Fields>, values: readonly Member<Name, Fields>[]) => Lookups,
) {
  type Entry = Member<Name, Fields>
  const names = Object.keys(table) as Name[]
  const values = names.map((name, index): Entry => Object.freeze({ ...table[name], name, index }))
  const members = Object.fromEntries(values.map((member) => [member.name, member])) as Record<Name, Entry>
  const find = (key: keyof Fields, otherwise?: Name) => (value: unknown) =>
    values.find((member) => member[key] === value) ?? (otherwise ? members[otherwise] : null)
  return Object.freeze({
    ...members,
    values: Object.freeze(values),
    ...(lookups?.(find as Find<Name, Fields>, values) as Lookups),
  })
}
