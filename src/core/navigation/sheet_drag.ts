import type { Heights } from './stack'

interface Rules {
  /** Whether pulling the sheet down may close it. */
  mayClose(): boolean
  close(): void
}

interface Point {
  readonly clientX: number
  readonly clientY: number
}

interface Drag extends Point {
  readonly share: number
  readonly scrollers: readonly Element[]
  readonly scrolled: number
  isMoving: boolean
}

/** Faster than this, in px per ms, a pull counts as a throw. */
const THROW = 0.5
/** Movements shorter than this may still become a tap. */
const SLOP = 6
/** A finger's first movement arrives late, as one step of this length; the sheet starts from there without a jump. */
const FIRST_STEP = 15
/** A throw carries the content on for as far as it would get in this time, in ms. */
const GLIDE = 300

/**
 * What lies between the finger and the sheet's edge and could scroll instead, from the inside out. `null` when
 * something there keeps its touches to itself: by `touch-action: none`, or by an `overscroll-behavior` of its own.
 */
function scrollersAt(target: EventTarget | null, sheet: Element): Element[] | null {
  const found: Element[] = []
  for (let part = target as Element | null; part && part !== sheet; part = part.parentElement) {
    const { overflowY, overscrollBehaviorY, touchAction } = getComputedStyle(part)
    const isScroller = overflowY === 'auto' || overflowY === 'scroll'
    if (touchAction === 'none' || (isScroller && overscrollBehaviorY !== 'auto')) return null
    if (isScroller && part.scrollHeight > part.clientHeight) found.push(part)
  }
  return found
}

/**
 * Lets a finger, or the mouse on the sheet's `data-handle`, pull a sheet. A sheet with `heights` grows and shrinks
 * before its content scrolls, and comes to rest at one of them.
 */
export function followDrags(sheet: HTMLElement, heights: Heights | undefined, rules: Rules): () => void {
  // A sheet as high as its content has a single place to rest.
  const rests = heights?.rests.toSorted((a, b) => a - b) ?? [0]
  const [lowest, highest] = [rests[0]!, rests.at(-1)!]
  let share = 0
  const setShare = (next: number) => {
    share = next
    if (heights) sheet.style.height = `${next * 100}%`
  }
  setShare(heights?.start ?? 0)

  let drag: Drag | null = null
  let pulledDown = 0
  let trail: { y: number; time: number }[] = []

  const start = ({ clientX, clientY }: Point, time: number, scrollers: readonly Element[] | null) => {
    drag = scrollers && { clientX, clientY, share, scrollers, scrolled: scrollers[0]?.scrollTop ?? 0, isMoving: false }
    pulledDown = 0
    trail = [{ y: clientY, time }]
  }

  /** Whether a drag in this direction is the sheet's; else the content keeps it until the finger is lifted. */
  const takes = (across: number, down: number, { scrollers }: Drag) => {
    if (Math.abs(across) > Math.abs(down)) return false
    if (down < 0) return share < highest
    return scrollers.every(({ scrollTop }) => scrollTop <= 0) && (share > lowest || rules.mayClose())
  }

  /** True when the sheet moved, so that nothing else may. */
  const move = ({ clientX, clientY }: Point, time: number): boolean => {
    if (!drag) return false
    if (!drag.isMoving) {
      const [across, down] = [clientX - drag.clientX, clientY - drag.clientY]
      if (Math.hypot(across, down) < SLOP) return false
      if (!takes(across, down, drag)) {
        drag = null
        return false
      }
      const first = Math.min(Math.max(down, -FIRST_STEP), FIRST_STEP)
      drag = { ...drag, clientY: drag.clientY + first, isMoving: true }
      sheet.dataset.dragging = ''
    }
    trail = [...trail, { y: clientY, time }].slice(-10)
    const room = sheet.parentElement?.clientHeight ?? 0
    const wanted = drag.share - (clientY - drag.clientY) / room
    setShare(Math.min(highest, Math.max(lowest, wanted)))
    const beyond = (share - wanted) * room
    pulledDown = rules.mayClose() ? Math.max(0, beyond) : 0
    sheet.style.translate = `0 ${pulledDown}px`
    // At its full height, the sheet hands the rest of the drag to its content.
    drag.scrollers[0]?.scrollTo({ top: drag.scrolled + Math.max(0, -beyond), behavior: 'instant' })
    return true
  }

  const end = (time: number) => {
    const ended = drag
    drag = null
    if (!ended?.isMoving) return
    delete sheet.dataset.dragging
    const [first, last] = [trail.find((step) => time - step.time < 100), trail.at(-1)]
    const speed = first && last && last.time > first.time ? (last.y - first.y) / (last.time - first.time) : 0
    if (pulledDown > sheet.clientHeight / 3 || (pulledDown > 0 && speed > THROW)) {
      rules.close()
      return
    }
    sheet.style.translate = ''
    const ahead = rests.filter((rest) => (speed > THROW ? rest < share : speed < -THROW ? rest > share : true))
    const [nearest = share] = ahead.toSorted((a, b) => Math.abs(a - share) - Math.abs(b - share))
    if (speed < -THROW && share === highest) ended.scrollers[0]?.scrollBy({ top: -speed * GLIDE, behavior: 'smooth' })
    setShare(nearest)
  }

  const cancel = () => {
    trail = []
    pulledDown = 0
    end(0)
  }

  const listening = new AbortController()
  const { signal } = listening
  sheet.addEventListener('touchstart', ({ touches: [touch, other], target, timeStamp }) => {
    if (touch && !other) start(touch, timeStamp, scrollersAt(target, sheet))
  }, { passive: true, signal })
  sheet.addEventListener('touchmove', (event) => {
    const [touch] = event.touches
    if (touch && event.cancelable && move(touch, event.timeStamp)) event.preventDefault()
  }, { passive: false, signal })
  sheet.addEventListener('touchend', ({ timeStamp }) => end(timeStamp), { signal })
  sheet.addEventListener('touchcancel', cancel, { signal })

  sheet.addEventListener('pointerdown', (event) => {
    const target = event.target as Element
    if (event.pointerType !== 'mouse' || !target.closest('[data-handle]') || target.closest('button')) return
    sheet.setPointerCapture(event.pointerId)
    start(event, event.timeStamp, [])
  }, { signal })
  sheet.addEventListener('pointermove', (event) => {
    if (event.pointerType === 'mouse') move(event, event.timeStamp)
  }, { signal })
  sheet.addEventListener('lostpointercapture', ({ pointerType, timeStamp }) => {
    if (pointerType === 'mouse') end(timeStamp)
  }, { signal })
  return () => listening.abort()
}
