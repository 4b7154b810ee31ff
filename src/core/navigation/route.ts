import { parse } from 'regexparam'

/** One argument of a route: its key, and how its text in a location is read. `read` gets `null` if it is absent there. */
export interface Argument<T> {
  readonly key: string
  readonly read: (value: string | null) => T
}

const whole = (value: string | null) => (/^\s*[+-]?\d+\s*$/.test(value ?? '') ? Number(value) : null)

export const textArg = (key: string, absent = ''): Argument<string> => ({ key, read: (value) => value ?? absent })
export const optionalTextArg = (key: string): Argument<string | null> => ({ key, read: (value) => value })
export const wholeArg = (key: string): Argument<number> => ({ key, read: (value) => whole(value) ?? 0 })
export const optionalWholeArg = (key: string): Argument<number | null> => ({ key, read: whole })
export const decimalArg = (key: string): Argument<number> => ({
  key, read: (value) => (Number.isFinite(Number(value)) ? Number(value) : 0),
})
export const flagArg = (key: string): Argument<boolean> => ({ key, read: (value) => value === 'true' })
export const oneOfArg = <T extends string>(key: string, members: readonly T[]): Argument<T | null> => ({
  key, read: (value) => members.find((member) => member === value) ?? null,
})

type Arguments = Record<string, Argument<unknown>>
export type ArgumentsOf<R extends Route> = { readonly [K in keyof R['args']]: ReturnType<R['args'][K]['read']> }

export interface Route<A extends Arguments = Arguments> {
  readonly path: string
  readonly args: A
  /** The tab shell that this route belongs to. */
  readonly shell?: string
  /** The location that opens this route with these arguments. Arguments that are left out read as absent. */
  at(args?: { [K in keyof A]?: ReturnType<A[K]['read']> }): string
}

/** `/order/:orderId` takes the argument whose key is `orderId` from the path; all others travel in the query. */
export function route<A extends Arguments = Record<never, never>>(path: string, args = {} as A, shell?: string): Route<A> {
  return {
    path, args, shell,
    at(values = {}) {
      const query = new URLSearchParams()
      let place = path
      for (const [name, { key }] of Object.entries(args)) {
        const value = values[name]
        if (value === undefined || value === null) continue
        const slot = `:${key}`
        if (path.split('/').includes(slot)) place = place.replace(slot, encodeURIComponent(String(value)))
        else query.set(key, String(value))
      }
      return query.size ? `${place}?${query}` : place
    },
  }
}

export interface Match<Name extends string> {
  readonly name: Name
  readonly args: object
}

/** Finds the route behind a location. A fixed path wins over one with arguments: `/order/new` over `/order/:orderId`. */
export function matcher<Name extends string>(routes: Record<Name, Route>): (location: string) => Match<Name> | null {
  const names = Object.keys(routes) as Name[]
  const fixed = new Map(names.map((name) => [routes[name].path, name]))
  const open = names.filter((name) => routes[name].path.includes(':')).map((name) => ({ name, ...parse(routes[name].path) }))

  const find = (path: string): { name: Name; parts: Map<string, string> } | null => {
    const name = fixed.get(path.replace(/(.)\/$/, '$1'))
    if (name) return { name, parts: new Map() }
    for (const { name, pattern, keys } of open) {
      const parts = pattern.exec(path)
      if (parts) return { name, parts: new Map(keys.map((key, index) => [key, decodeURIComponent(parts[index + 1] ?? '')])) }
    }
    return null
  }

  return (location) => {
    try {
      const { pathname, searchParams } = new URL(location, 'https://app')
      const found = find(pathname)
      if (!found) return null
      const args = Object.entries<Argument<unknown>>(routes[found.name].args)
        .map(([name, { key, read }]) => [name, read(found.parts.get(key) ?? searchParams.get(key))])
      return { name: found.name, args: Object.fromEntries(args) }
    } catch {
      return null // a link from outside may hold anything
    }
  }
}
