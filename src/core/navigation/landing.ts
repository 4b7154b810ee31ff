import { type FocusEvent, useEffect, useRef } from 'react'

/** Once everything has arrived: a focus makes the browser lay out what it has not drawn yet. */
const ARRIVED_MS = 260

/**
 * Puts the focus where the person is, for those who hear the screen or press keys: on the heading of what has opened,
 * and when that closes, back on what opened it. Give the answer to `box`.
 */
export function useLanding<E extends HTMLElement>(isOnTop: boolean) {
  const box = useRef<E>(null)
  const last = useRef<Element>(null)

  useEffect(() => {
    if (!isOnTop) return
    const land = () => {
      if (!box.current || box.current.contains(document.activeElement)) return true
      const known = last.current?.isConnected ? last.current : null
      const opened = box.current.role === 'dialog' ? box.current : box.current.querySelector('h1') ?? box.current.querySelector('h2')
      const target = known ?? opened
      if (!(target instanceof HTMLElement)) return false
      if (!known) target.tabIndex = -1
      target.focus({ preventScroll: true })
      return true
    }
    // The code of a page may still be on its way.
    const watcher = new MutationObserver(() => land() && watcher.disconnect())
    const timer = setTimeout(() => {
      if (!land()) watcher.observe(box.current!, { childList: true, subtree: true })
    }, ARRIVED_MS)
    return () => {
      clearTimeout(timer)
      watcher.disconnect()
    }
  }, [isOnTop])

  const remember = ({ target }: FocusEvent) => { last.current = target }
  return { ref: box, onFocus: remember }
}
