import { type FocusEvent, type RefObject, useEffect, useLayoutEffect, useRef } from 'react'

import { painted } from '@/platform/painted'

import { giveFocus } from './give_focus'
import type { Place } from './place'

/**
 * In ms, longer than any movement in the style sheet. What has closed is drawn for so long, and catches taps. Making a page
 * inert or giving it the focus waits as long: the browser styles the whole page for that, and moving pages would jerk.
 */
export const SETTLED_MS = 260

const headingsIn = (element: Element) => [...element.querySelectorAll<HTMLElement>('h1, h2')]

/**
 * Lets fingers, keys and screen readers reach only what is on top. The focus goes to the heading of what has opened, and
 * when that closes, back to the control that opened it. If the focused control disappears, such as after a task, the focus
 * goes to the heading of what has taken its place. Give what it returns to the element of the page, dialog or sheet.
 */
export function useLanding<E extends HTMLElement>(place: Place): { ref: RefObject<E | null>; onFocus: (event: FocusEvent) => void } {
  const box = useRef<E>(null)
  const last = useRef<Element>(null)
  /** The index of the heading above the element that had the focus last. */
  const section = useRef(0)

  useLayoutEffect(() => {
    const element = box.current!
    if (place === 'top') return
    // Around a dialog the page can still be seen, and may be pressed soon. So it becomes inert at once.
    if (place === 'below' || element.role === 'dialog') {
      element.inert = true
      return
    }
    // Taking the focus away would delay the first frame, and no key is pressed again before that.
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
      if (held) return watcher.observe(held, { attributeFilter: ['inert'] }) // during a write, nothing gets the focus
      const known = last.current?.isConnected ? last.current : null
      const headings = headingsIn(element)
      const target = known ?? (element.role === 'dialog' ? element : headings[section.current] ?? headings.at(-1))
      if (!(target instanceof HTMLElement)) return
      if (!known) target.tabIndex = -1
      giveFocus(target)
    }
    // The page's code may still be on its way. And what the page loads may bring another heading than the one shown before.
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
