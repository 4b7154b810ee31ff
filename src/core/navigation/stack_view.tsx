import {
  type ReactNode, useEffect, useEffectEvent, useId, useLayoutEffect, useState, useSyncExternalStore,
} from 'react'

import { ScopeContext, useScope } from '@/core/state/react'

import { useLanding } from './landing'
import { PageContext, useNavigator } from './page'
import { isSecondTap } from './second_tap'
import { followDrags } from './sheet_drag'
import type { Entry, OverlayEntry, PageEntry, Stack } from './stack'
import { isPage } from './stack'
import styles from './stack_view.module.css'

/** Longer than any movement in the style sheet: what leaves also catches the second one of a double tap. */
const LEAVING_MS = 260

/**
 * `covered`: a whole page lies above it; `below`: still to be seen around a dialog or sheet; `leaving`: closed and on
 * its way out; `replaced`: closed, and staying until what took its place has arrived.
 */
type Place = 'top' | 'below' | 'covered' | 'leaving' | 'replaced'

const isClosed = (place: Place) => place === 'leaving' || place === 'replaced'
/** Still to be seen, but no finger, key or screen reader gets at it. What is covered isn't drawn at all. */
const isOutOfReach = (place: Place) => place === 'below' || isClosed(place)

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
  const gone = before.slice(lastKept + 1).filter(({ entry }) => !open.has(entry.id))
    .map((drawn): Drawn => (isClosed(drawn.place) ? drawn : { entry: drawn.entry, place }))
  return drawn.toSpliced(firstNew < 0 ? drawn.length : firstNew, 0, ...gone)
}

/** Draws the stack. Each entry keeps its place in the document, its state and its scroll position while it is open. */
export function StackView({ render }: { render: (entry: Entry) => ReactNode }) {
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
      ? <PageLayer key={entry.id} entry={entry} place={place} render={render} moves={index > 0} />
      : <OverlayLayer key={entry.id} entry={entry} place={place} render={render} />)
}

interface LayerProps<E extends Entry> {
  entry: E
  place: Place
  render: (entry: Entry) => ReactNode
}

/** What is drawn for one opening of a page, in the page itself and in its dialogs and sheets. */
function Opened({ id, children }: { id: number; children: ReactNode }) {
  const navigator = useNavigator()
  const scope = useScope()
  const [page] = useState(() => navigator.pageOf(id))
  return <ScopeContext value={scope.within(page)}><PageContext value={page}>{children}</PageContext></ScopeContext>
}

function PageLayer({ entry, place, render, moves }: LayerProps<PageEntry> & { moves: boolean }) {
  const landing = useLanding<HTMLDivElement>(place === 'top')
  return (
    <div className={styles.layer} data-place={place}>
      <div
        className={moves ? `${styles.page} ${styles.moving}` : styles.page}
        data-page={entry.target.name}
        {...landing}
        inert={isOutOfReach(place)}
      >
        <Opened id={entry.id}>{render(entry)}</Opened>
      </div>
    </div>
  )
}

function OverlayLayer({ entry, place, render }: LayerProps<OverlayEntry>) {
  const navigator = useNavigator()
  const { id, owner, kind, heights, dismissal, label } = entry
  const landing = useLanding<HTMLDivElement>(place === 'top')
  const box = landing.ref
  const titleId = useId()
  const close = () => navigator.close(id)
  const rules = useEffectEvent((asked: 'mayClose' | 'close') => (asked === 'mayClose' ? dismissal.drag : close()))

  useLayoutEffect(() => {
    box.current!.querySelector('h1, h2')?.setAttribute('id', titleId)
  }, [box, titleId])
  useLayoutEffect(() => {
    if (kind !== 'sheet' || !box.current) return
    return followDrags(box.current, heights, { mayClose: () => rules('mayClose') === true, close: () => void rules('close') })
  }, [box, kind, heights])

  return (
    <div className={`${styles.layer} ${styles.overlay}`} data-place={place}>
      <div className={styles.scrim} onClick={() => dismissal.outside && !isSecondTap() && close()} />
      <div
        {...landing}
        className={styles[kind]}
        data-pulls={kind === 'dialog' ? undefined : heights ? 'taller' : dismissal.drag ? 'away' : undefined}
        role="dialog"
        aria-modal
        aria-label={label}
        aria-labelledby={label ? undefined : titleId}
        inert={isOutOfReach(place)}
        tabIndex={-1}
      >
        <Opened id={owner}>{render(entry)}</Opened>
      </div>
    </div>
  )
}
