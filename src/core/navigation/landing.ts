import { type FocusEvent, type RefObject, useEffect, useLayoutEffect, useRef } from 'react'

import { painted } from '@/platform/painted'

import { giveFocus } from './give_focus'
import type { Place } from './place'

/**
 * Longer than any movement in the style sheet, and as long as what leaves catches taps. Making a page inert or giving it
 * the focus lets the browser style all of it, for which there is no time while pages move.
 */
export const SETTLED_MS = 260

const headingsIn = (element: Element) => [...element.querySelectorAll<HTMLElement>('h1, h2')]

/**
 * Keeps fingers, keys and screen readers to what is on top. The focus lands on the heading of what has opened, and when
 * that closes, back on what opened it. Where a page changes in place, such as after a task, it goes on from the heading
 * above what is gone. Give the answer to the page's or overlay's element.
 */
export function useLanding<E extends HTMLElement>(place: Place): { ref: RefObject<E | null>; onFocus: (event: FocusEvent) => void } {
  const box = useRef<E>(null)
  const last = useRef<Element>(null)
  /** The number of the heading that this stands below. */
  const section = useRef(0)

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
      const held = element.closest('[inert]')
      if (held) return watcher.observe(held, { attributeFilter: ['inert'] }) // while something is sent, nothing takes the focus
      const known = last.current?.isConnected ? last.current : null
      const headings = headingsIn(element)
      const target = known ?? (element.role === 'dialog' ? element : headings[section.current] ?? headings.at(-1))
      if (!(target instanceof HTMLElement)) return
      if (!known) target.tabIndex = -1
      giveFocus(target)
    }
    // The code of a page may still be on its way, and what it loads may bring another heading than the one that it waits with.
    const watcher = new MutationObserver(() => {
      if (!last.current?.isConnected) land()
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

  const remember = ({ target, currentTarget }: FocusEvent) => {
    last.current = target
    section.current = Math.max(0, headingsIn(currentTarget).findLastIndex((heading) =>
      heading === target || heading.compareDocumentPosition(target) & Node.DOCUMENT_POSITION_FOLLOWING))
  }
  return { ref: box, onFocus: remember }
}
