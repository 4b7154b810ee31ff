type Id = string | number | null | undefined

/**
 * Gives every item a key of its own, made from its id. Servers repeat ids and texts. Of items that share a key, React would
 * leave one on the screen after the server has stopped sending it.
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
