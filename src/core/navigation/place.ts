import { type Entry, isPage, type Stack } from './stack'

/**
 * Where an entry of the stack stands on the screen.
 * `below`: still to be seen around a dialog or sheet; `under`: a page lies above it, and it stays drawn so that back
 * shows it at once; `covered`: further down, laid out but not drawn; `leaving`: closed and on its way out; `replaced`:
 * closed, and staying until what took its place has arrived.
 */
export type Place = 'top' | 'below' | 'under' | 'covered' | 'leaving' | 'replaced'

export interface Drawn {
  readonly entry: Entry
  readonly place: Place
}

const isClosed = (place: Place) => place === 'leaving' || place === 'replaced'

/** What is drawn from now on. What has closed above an entry that stays open is drawn, too, until it has moved away. */
export function draw(before: readonly Drawn[], stack: Stack): Drawn[] {
  const open = new Set(stack.map(({ id }) => id))
  const known = new Set(before.map(({ entry }) => entry.id))
  const lastPage = stack.findLastIndex(isPage)
  const pageUnder = stack.slice(0, lastPage).findLastIndex(isPage)
  const placeOf = (index: number): Place => {
    if (index < lastPage) return index < pageUnder ? 'covered' : 'under'
    return index < stack.length - 1 ? 'below' : 'top'
  }
  const drawn = stack.map((entry, index): Drawn => ({ entry, place: placeOf(index) }))
  const lastKept = before.findLastIndex(({ entry }) => open.has(entry.id))
  if (lastKept < 0) return drawn
  const firstNew = stack.findIndex(({ id }) => !known.has(id))
  const place = firstNew >= 0 && isPage(stack[firstNew]!) ? 'replaced' : 'leaving'
  const gone = before.slice(lastKept + 1).filter(({ entry }) => !open.has(entry.id))
    .map((drawn): Drawn => (isClosed(drawn.place) ? drawn : { entry: drawn.entry, place }))
  return drawn.toSpliced(firstNew < 0 ? drawn.length : firstNew, 0, ...gone)
}
