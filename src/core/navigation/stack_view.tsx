import {
  type ReactNode, useEffect, useEffectEvent, useLayoutEffect, useRef, useState, useSyncExternalStore,
} from 'react'

import { Page } from './navigator'
import { PageContext, useNavigator } from './page'
import { followDrags } from './sheet_drag'
import type { Entry, OverlayEntry, PageEntry, Stack } from './stack'
import { isPage } from './stack'
import styles from './stack_view.module.css'

/** As long as the longest movement in the style sheet. */
const LEAVING_MS = 260

/**
 * `covered`: a whole page lies above it; `below`: still to be seen around a dialog or sheet; `leaving`: closed and on
 * its way out; `replaced`: closed, and staying until what took its place has arrived.
 */
type Place = 'top' | 'below' | 'covered' | 'leaving' | 'replaced'

interface Drawn {
  readonly entry: Entry
  readonly place: Place
}

/** What closed above something that stays is drawn until it has moved away. */
function draw(before: readonly Drawn[], stack: Stack): Drawn[] {
  const open = new Set(stack.map(({ id }) => id))
  const known = new Set(before.map(({ entry }) => entry.id))
  const lastPage = stack.findLastIndex(isPage)
  const drawn = stack.map((entry, index): Drawn => ({
    entry, place: index < lastPage ? 'covered' : index < stack.length - 1 ? 'below' : 'top',
  }))
  const lastKept = before.findLastIndex(({ entry }) => open.has(entry.id))
  if (lastKept < 0) return drawn
  const firstNew = stack.findIndex(({ id }) => !known.has(id))
  const place = firstNew >= 0 && isPage(stack[firstNew]!) ? 'replaced' : 'leaving'
  const gone = before.slice(lastKept + 1).filter(({ entry }) => !open.has(entry.id)).map(({ entry }) => ({ entry, place } as const))
  return drawn.toSpliced(firstNew < 0 ? drawn.length : firstNew, 0, ...gone)
}

/** Draws the stack. Each entry keeps its place in the document, its state and its scroll position while it is open. */
export function StackView({ renderPage }: { renderPage: (entry: PageEntry) => ReactNode }) {
  const navigator = useNavigator()
  const stack = useSyncExternalStore((changed) => navigator.subscribe(changed), () => navigator.stack)
  const [seen, setSeen] = useState<{ stack: Stack; drawn: readonly Drawn[] }>({ stack: [], drawn: [] })
  const drawn = seen.stack === stack ? seen.drawn : draw(seen.drawn, stack)
  if (seen.stack !== stack) setSeen({ stack, drawn })

  useEffect(() => {
    if (drawn.length === stack.length) return
    const timer = setTimeout(() => setSeen({ stack, drawn: draw([], stack) }), LEAVING_MS)
    return () => clearTimeout(timer)
  }, [drawn, stack])

  return drawn.map(({ entry, place }, index) =>
    isPage(entry)
      ? <PageLayer key={entry.id} entry={entry} place={place} moves={index > 0} renderPage={renderPage} />
      : <OverlayLayer key={entry.id} entry={entry} place={place} />)
}

interface PageLayerProps {
  entry: PageEntry
  place: Place
  moves: boolean
  renderPage: (entry: PageEntry) => ReactNode
}

function PageLayer({ entry, place, moves, renderPage }: PageLayerProps) {
  const navigator = useNavigator()
  const [page] = useState(() => new Page(navigator, entry.id))
  const content = entry.view ? entry.view() : renderPage(entry)
  return (
    <div className={styles.layer} data-place={place} inert={place === 'below'}>
      <div className={moves ? `${styles.page} ${styles.moving}` : styles.page} data-page={entry.target.name}>
        <PageContext value={page}>{content}</PageContext>
      </div>
    </div>
  )
}

function OverlayLayer({ entry, place }: { entry: OverlayEntry; place: Place }) {
  const navigator = useNavigator()
  const { id, owner, kind, heights, dismissal, label } = entry
  const [page] = useState(() => new Page(navigator, owner))
  const box = useRef<HTMLDivElement>(null)
  const close = () => navigator.close(id)
  const rules = useEffectEvent((asked: 'mayClose' | 'close') => (asked === 'mayClose' ? dismissal.drag : close()))

  useLayoutEffect(() => {
    const opener = document.activeElement
    const panel = box.current
    panel?.focus({ preventScroll: true })
    return () => {
      // Who has gone on to another field meanwhile stays there.
      if (panel?.contains(document.activeElement) && opener instanceof HTMLElement) opener.focus({ preventScroll: true })
    }
  }, [])
  useLayoutEffect(() => {
    if (kind !== 'sheet' || !box.current) return
    return followDrags(box.current, heights, { mayClose: () => rules('mayClose') === true, close: () => void rules('close') })
  }, [kind, heights])

  return (
    <div className={`${styles.layer} ${styles.overlay}`} data-place={place} inert={place === 'below'}>
      <div className={styles.scrim} onClick={dismissal.outside ? close : undefined} />
      <div ref={box} className={styles[kind]} role="dialog" aria-modal aria-label={label} tabIndex={-1}>
        <PageContext value={page}>{entry.view()}</PageContext>
      </div>
    </div>
  )
}
