import { painted } from '@/platform/painted'

/** In px. The list is loaded again if the finger lets the sign go at least this far down. */
const ENOUGH = 72
/** The sign follows the finger at this share of its way, so that it feels held back. */
const RESISTANCE = 0.5

/**
 * While a scrolled area stands at its top, a finger can pull a sign down over it. Calls `onPulled` when the finger lets the
 * sign go far enough down.
 */
export function followPulls(scroller: HTMLElement, sign: HTMLElement, onPulled: () => void): () => void {
  let from: { x: number; y: number } | null = null
  let pulled = 0

  // At the top, the browser leaves only pulls downwards to this script. So scrolling never waits for a script.
  const guard = () => {
    const touchAction = scroller.scrollTop <= 0 ? 'pan-x pan-down pinch-zoom' : ''
    if (scroller.style.touchAction !== touchAction) scroller.style.touchAction = touchAction
  }
  const pull = (distance: number) => {
    pulled = Math.min(Math.max(0, distance * RESISTANCE), ENOUGH * 1.4)
    sign.toggleAttribute('data-pulled', pulled > 0)
    sign.style.translate = pulled ? `0 ${pulled}px` : ''
    sign.style.opacity = pulled ? String(Math.min(1, pulled / ENOUGH)) : ''
  }
  const end = () => {
    from = null
    pull(0)
  }

  const listening = new AbortController()
  const { signal } = listening
  scroller.addEventListener('scroll', guard, { passive: true, signal })
  scroller.addEventListener('pointerdown', ({ pointerType, isPrimary, clientX, clientY }) => {
    if (!isPrimary) return end()
    if (pointerType !== 'mouse' && scroller.scrollTop <= 0) from = { x: clientX, y: clientY }
  }, { signal })
  scroller.addEventListener('pointermove', ({ isPrimary, clientX, clientY }) => {
    if (!from || !isPrimary) return
    const down = clientY - from.y
    if (!pulled && Math.abs(clientX - from.x) > Math.abs(down)) return
    pull(down)
  }, { signal })
  scroller.addEventListener('pointerup', () => {
    const isEnough = pulled >= ENOUGH
    end()
    if (isEnough) onPulled()
  }, { signal })
  scroller.addEventListener('pointercancel', end, { signal })
  void painted().then(guard)
  return () => listening.abort()
}
