import { type FocusEvent, type RefObject, useEffect, useLayoutEffect, useRef } from 'react'

import { painted } from '@/platform/painted'

import type { Place } from './place'

/**
 * Longer than any movement in the style sheet, and as long as what leaves catches taps. Making a page inert or giving it
 * the focus lets the browser style all of it, for which there is no time while pages move.
 */
export const SETTLED_MS = 260

/**
 * Keeps fingers, keys and screen readers to what is on top. The focus lands on the heading of what has opened, and when
 * that closes, back on what opened it. Give the answer to the page's or overlay's element.
 */
export function useLanding<E extends HTMLElement>(place: Place): { ref: RefObject<E | null>; onFocus: (event: FocusEvent) => void } {
  const box = useRef<E>(null)
  const last = useRef<Element>(null)

  useLayoutEffect(() => {
    const element = box.current!
    if (place === 'top') return
    // Around a dialog a page can still be seen, and its next press is not far.
    if (place === 'below' || element.role === 'dialog') {
      element.inert = true
      return
    }
    // Nobody presses a key again before the first frame, which would wait for this.
    let isOver = false
    void painted().then(() => {
      const { activeElement } = document
      if (!isOver && activeElement instanceof HTMLElement && element.contains(activeElement)) activeElement.blur()
    })
    return () => { isOver = true }
  }, [place])

  useEffect(() => {
    const element = box.current!
    const land = () => {
      if (element.contains(document.activeElement)) return
      const known = last.current?.isConnected ? last.current : null
      const opened = element.role === 'dialog' ? element : element.querySelector('h1') ?? element.querySelector('h2')
      const target = known ?? opened
      if (!(target instanceof HTMLElement)) return
      if (!known) target.tabIndex = -1
      target.focus({ preventScroll: true })
    }
    // The code of a page may still be on its way, and what it loads may bring another heading than the one that it waits with.
    const watcher = new MutationObserver(() => {
      const hasMovedOn = last.current?.isConnected && document.activeElement !== last.current
      if (hasMovedOn) watcher.disconnect()
      else land()
    })
    const timer = setTimeout(() => {
      element.inert = place !== 'top'
      if (place !== 'top') return
      land()
      watcher.observe(element, { childList: true, subtree: true })
    }, SETTLED_MS)
    return () => {
      clearTimeout(timer)
      watcher.disconnect()
    }
  }, [place])

  const remember = ({ target }: FocusEvent) => { last.current = target }
  return { ref: box, onFocus: remember }
}
