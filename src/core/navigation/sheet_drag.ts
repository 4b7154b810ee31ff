import type { Heights } from './stack'

interface Rules {
  /** Whether pulling the sheet down may close it, asked at the moment of letting go. */
  mayClose(): boolean
  close(): void
}

/** Faster than this, in px per ms, a pull counts as a throw. */
const THROW = 0.5
/** Movements shorter than this may still become a tap. */
const SLOP = 6

/** What lies between the finger and the sheet's edge that could scroll instead. */
function scrollerAt(target: EventTarget | null, sheet: HTMLElement): HTMLElement | null {
  for (let part = target as HTMLElement | null; part && part !== sheet; part = part.parentElement) {
    if (part.scrollHeight > part.clientHeight + 1 && /auto|scroll/.test(getComputedStyle(part).overflowY)) return part
  }
  return null
}

/**
 * Lets a finger, or the mouse on the sheet's `data-handle`, pull a sheet. A sheet with `heights` grows and shrinks
 * before its content scrolls, and comes to rest at one of them.
 */
export function followDrags(sheet: HTMLElement, heights: Heights | undefined, rules: Rules): () => void {
  const room = () => (sheet.parentElement ?? sheet).clientHeight
  const rests = [...(heights?.rests ?? [])].toSorted((a, b) => a - b)
  const [lowest, highest] = [rests[0], rests.at(-1)]
  let share = heights?.start
  const setShare = (next: number) => {
    share = next
    sheet.style.height = `${next * 100}%`
  }
  if (share !== undefined) setShare(share)

  let drag: { y: number; share: number; height: number; moving: boolean; scroller: HTMLElement | null } | null = null
  let trail: { y: number; time: number }[] = []
  let pulledDown = 0

  const start = (y: number, target: EventTarget | null) => {
    drag = { y, share: share ?? 0, height: sheet.clientHeight, moving: false, scroller: scrollerAt(target, sheet) }
    trail = []
  }

  /** True when the sheet moved, so that nothing else may. */
  const move = (y: number, time: number): boolean => {
    if (!drag) return false
    const down = y - drag.y
    if (!drag.moving) {
      if (Math.abs(down) < SLOP) return false
      const canGrow = share !== undefined && highest !== undefined && share < highest
      const takes = down > 0 ? (drag.scroller?.scrollTop ?? 0) <= 0 : canGrow
      if (!takes) {
        drag = null // the content scrolls, until the finger is lifted
        return false
      }
      drag.moving = true
      sheet.dataset.dragging = ''
    }
    trail = [...trail.filter((step) => time - step.time < 100), { y, time }]
    if (lowest === undefined || highest === undefined) {
      pulledDown = Math.max(0, down)
    } else {
      const wanted = drag.share - down / room()
      setShare(Math.min(highest, Math.max(lowest, wanted)))
      pulledDown = Math.max(0, (lowest - wanted) * room())
    }
    sheet.style.translate = `0 ${pulledDown}px`
    return true
  }

  const end = () => {
    if (!drag?.moving) {
      drag = null
      return
    }
    const [first, last] = [trail[0], trail.at(-1)]
    const speed = first && last && last.time > first.time ? (last.y - first.y) / (last.time - first.time) : 0
    const letGo = pulledDown > 0 && (pulledDown > drag.height / 3 || speed > THROW)
    drag = null
    delete sheet.dataset.dragging
    if (letGo && rules.mayClose()) {
      pulledDown = 0
      rules.close()
      return
    }
    pulledDown = 0
    sheet.style.translate = ''
    if (share === undefined) return
    const here = share
    const ahead = rests.filter((rest) => (speed > THROW ? rest < here : speed < -THROW ? rest > here : true))
    const byDistance = (ahead.length ? ahead : rests).toSorted((a, b) => Math.abs(a - here) - Math.abs(b - here))
    setShare(byDistance[0] ?? here)
  }

  const onTouchStart = (event: TouchEvent) => {
    const [touch] = event.touches
    if (touch && event.touches.length === 1) start(touch.clientY, event.target)
  }
  const onTouchMove = (event: TouchEvent) => {
    const [touch] = event.touches
    if (touch && move(touch.clientY, event.timeStamp) && event.cancelable) event.preventDefault()
  }
  const stopMouse = new AbortController()
  const onMouseDown = (event: MouseEvent) => {
    if (!(event.target as Element).closest('[data-handle]')) return
    event.preventDefault()
    start(event.clientY, event.target)
    const pressed = new AbortController()
    const signal = AbortSignal.any([pressed.signal, stopMouse.signal])
    addEventListener('mousemove', ({ clientY, timeStamp }) => void move(clientY, timeStamp), { signal })
    addEventListener('mouseup', () => {
      pressed.abort()
      end()
    }, { signal })
  }
  const { signal } = stopMouse
  sheet.addEventListener('touchstart', onTouchStart, { passive: true, signal })
  sheet.addEventListener('touchmove', onTouchMove, { passive: false, signal })
  sheet.addEventListener('touchend', end, { signal })
  sheet.addEventListener('touchcancel', end, { signal })
  sheet.addEventListener('mousedown', onMouseDown, { signal })
  return () => stopMouse.abort()
}
