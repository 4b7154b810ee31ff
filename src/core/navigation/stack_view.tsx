import {
  type MouseEvent, type ReactNode, useDeferredValue, useEffect, useEffectEvent, useId, useLayoutEffect, useState,
  useSyncExternalStore,
} from 'react'

import { ScopeContext, useScope } from '@/core/state/react'

import { SETTLED_MS, useLanding } from './landing'
import { PageContext, useNavigator } from './page'
import { draw, type Drawn, type Place } from './place'
import './left_out_clicks'
import './left_out_pointers'
import { isSecondTap } from './second_tap'
import { followDrags } from './sheet_drag'
import type { Entry, OverlayEntry, PageEntry, Stack } from './stack'
import { isPage } from './stack'
import styles from './stack_view.module.css'

/** Draws the stack. Each entry keeps its place in the document, its state and its scroll position while it is open. */
export function StackView({ render }: { render: (entry: Entry) => ReactNode }) {
  const navigator = useNavigator()
  const stack = useSyncExternalStore((changed) => navigator.subscribe(changed), () => navigator.stack)
  const [seen, setSeen] = useState<{ stack: Stack; drawn: readonly Drawn[] }>({ stack: [], drawn: [] })
  const drawn = seen.stack === stack ? seen.drawn : draw(seen.drawn, stack)
  if (seen.stack !== stack) setSeen({ stack, drawn })

  useEffect(() => {
    if (drawn.length === stack.length) return
    const timer = setTimeout(() => setSeen({ stack, drawn: draw([], stack) }), SETTLED_MS)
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

/** Gives one opening of a page its `Page` and its scope. Its dialogs and sheets get the same. */
function Opened({ id, children }: { id: number; children: ReactNode }) {
  const navigator = useNavigator()
  const scope = useScope()
  const [page] = useState(() => navigator.pageOf(id))
  return <ScopeContext value={scope.within(page)}><PageContext value={page}>{children}</PageContext></ScopeContext>
}

/**
 * Lets clicks through only in what is on top of the stack. A held key or a screen reader may click again before the next
 * frame, and until then the browser sends that click to what lies below. A second tap on what the person can't have read yet
 * is dropped, too.
 */
function useMeantPresses(id: number): (click: MouseEvent) => void {
  const navigator = useNavigator()
  return (click) => {
    if (navigator.stack.at(-1)?.id === id && !isSecondTap(click)) return
    click.preventDefault()
    click.stopPropagation()
  }
}

function PageLayer({ entry, place, render, moves }: LayerProps<PageEntry> & { moves: boolean }) {
  const landing = useLanding<HTMLDivElement>(place)
  const onlyMeant = useMeantPresses(entry.id)
  // The first frame after the press has only the ground of the page. The rest is drawn while that moves in.
  const isFilled = useDeferredValue(true, !moves || entry.view !== undefined)
  return (
    <div className={styles.layer} data-place={place} onClickCapture={onlyMeant}>
      <div
        className={moves ? `${styles.page} ${styles.moving}` : styles.page}
        data-page={entry.target.name}
        {...landing}
      >
        <Opened id={entry.id}>{isFilled && render(entry)}</Opened>
      </div>
    </div>
  )
}

function OverlayLayer({ entry, place, render }: LayerProps<OverlayEntry>) {
  const navigator = useNavigator()
  const { id, owner, kind, heights, dismissal, label } = entry
  const landing = useLanding<HTMLDivElement>(place)
  const onlyMeant = useMeantPresses(id)
  const box = landing.ref
  const titleId = useId()
  const messageId = useId()
  const close = () => navigator.close(id)
  const rules = useEffectEvent((asked: 'mayClose' | 'close') => (asked === 'mayClose' ? dismissal.drag : close()))

  // The content may change while the dialog or sheet is open, and then has another heading.
  useLayoutEffect(() => {
    const name = () => {
      box.current?.querySelector('h1, h2')?.setAttribute('id', titleId)
      box.current?.querySelector('[data-message]')?.setAttribute('id', messageId)
    }
    name()
    const observer = new MutationObserver(name)
    observer.observe(box.current!, { childList: true, subtree: true })
    return () => observer.disconnect()
  }, [box, titleId, messageId])
  useLayoutEffect(() => {
    if (kind !== 'sheet' || !box.current) return
    return followDrags(box.current, heights, { mayClose: () => rules('mayClose') === true, close: () => void rules('close') })
  }, [box, kind, heights])

  return (
    <div className={`${styles.layer} ${styles.overlay}`} data-place={place} onClickCapture={onlyMeant}>
      <div className={styles.scrim} onClick={() => dismissal.outside && close()} />
      <div
        {...landing}
        className={styles[kind]}
        data-pulls={kind === 'dialog' ? undefined : heights ? 'taller' : dismissal.drag ? 'away' : undefined}
        role="dialog"
        aria-modal
        aria-label={label}
        aria-labelledby={label ? undefined : titleId}
        aria-describedby={messageId}
        tabIndex={-1}
      >
        <Opened id={owner}>{render(entry)}</Opened>
      </div>
    </div>
  )
}
