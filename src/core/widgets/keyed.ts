type Id = string | number | null | undefined

/**
 * Every item with a key of its own, made of what it is known by. Servers repeat ids and texts, and of items that share a
 * key one would stay on the screen after the server has stopped sending it.
 */
export function keyed<T>(items: readonly T[], idOf: (item: T) => Id): (readonly [key: string, item: T])[] {
  const times = new Map<Id, number>()
  return items.map((item) => {
    const id = idOf(item)
    const before = times.get(id) ?? 0
    times.set(id, before + 1)
    return [before ? `${id}#${before}` : `${id}`, item]
  })
}
