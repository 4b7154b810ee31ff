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
  /** In px: how much of the sheet was seen when the drag began, and the least and the most that may be seen. */
  readonly seen: number
  readonly least: number
  readonly most: number
  readonly scrollers: readonly Element[]
  readonly scrolled: number
  isMoving: boolean
}

/** Faster than this, in px per ms, a pull counts as a throw. */
const THROW = 0.5
/** In px. Shorter movements may still become a tap. */
const SLOP = 6
/** In px. The browser tells of a finger's first movement late, as one step of this length. The sheet must not jump by it. */
const FIRST_STEP = 15
/** A throw carries sheet or content on for as far as they would get in this time, in ms. */
const GLIDE = 300

const within = (value: number, least: number, most: number) => Math.min(most, Math.max(least, value))

/**
 * The elements between the finger and the sheet that could scroll instead, from the inside out. `null` if something there
 * keeps its touches to itself: by `touch-action: none`, or by an `overscroll-behavior` of its own.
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
 * before its content scrolls. A finger can also catch the sheet while it still moves.
 */
export function followDrags(sheet: HTMLElement, heights: Heights | undefined, rules: Rules): () => void {
  const screen = sheet.parentElement!
  const rests = heights?.rests.toSorted((a, b) => a - b) ?? []
  const [lowest, highest] = [rests[0]!, rests.at(-1)!]
  /** In px: the height of the screen without a keyboard. Above one, the sheet stays as high as before if there is room. */
  let room = 0
  let height = 0
  const setHeight = (next: number) => {
    height = next
    if (heights) sheet.style.height = `min(${next}px, ${highest * 100}%)`
  }
  const fit = () => {
    const share = room ? height / room : heights?.start ?? 0
    room = Math.max(room, screen.clientHeight)
    setHeight(share * room)
  }
  fit()

  let drag: Drag | null = null
  let pulledDown = 0
  let trail: { y: number; time: number }[] = []

  const follow = (wanted: number, { least, most, scrollers, scrolled }: Drag) => {
    sheet.dataset.dragging = ''
    setHeight(within(wanted, least, most))
    pulledDown = rules.mayClose() ? Math.max(0, least - wanted) : 0
    sheet.style.translate = `0 ${pulledDown}px`
    // At its full height, the sheet hands the rest of the drag to its content.
    scrollers[0]?.scrollTo({ top: scrolled + Math.max(0, wanted - most), behavior: 'instant' })
  }

  const start = ({ clientX, clientY }: Point, time: number, scrollers: readonly Element[] | null) => {
    trail = [{ y: clientY, time }]
    if (!scrollers) return
    const own = sheet.offsetHeight
    const most = heights ? highest * screen.clientHeight : own
    const least = heights ? Math.min(lowest * room, most) : own
    const seen = own - (Number.parseFloat(getComputedStyle(sheet).translate.split(' ')[1]!) || 0)
    const scrolled = scrollers[0]?.scrollTop ?? 0
    drag = { clientX, clientY, seen, least, most, scrollers, scrolled, isMoving: false }
    // A finger that touches the sheet while it still moves holds it.
    if (sheet.getAnimations().length) follow(seen, drag)
  }

  /** Whether a drag in this direction moves the sheet. Otherwise it moves the content until the finger is lifted. */
  const takes = (across: number, down: number, { seen, least, most, scrollers }: Drag) => {
    if (Math.abs(across) > Math.abs(down)) return false
    if (down < 0) return seen < most - 1
    return scrollers.every(({ scrollTop }) => scrollTop <= 0) && (seen > least + 1 || rules.mayClose())
  }

  const end = (time: number) => {
    const ended = drag
    drag = null
    if (!ended || sheet.dataset.dragging === undefined) return
    delete sheet.dataset.dragging
    const [first, last] = [trail.find((step) => time - step.time < 100), trail.at(-1)]
    const speed = first && last && last.time > first.time ? (last.y - first.y) / (last.time - first.time) : 0
    if (pulledDown > sheet.clientHeight / 3 || (pulledDown > 0 && speed > THROW)) {
      rules.close()
      return
    }
    sheet.style.translate = ''
    const isThrown = Math.abs(speed) > THROW
    if (isThrown && speed < 0 && height >= ended.most) {
      ended.scrollers[0]?.scrollBy({ top: -speed * GLIDE, behavior: 'smooth' })
    }
    if (heights?.isFree) {
      if (isThrown) setHeight(within(height - speed * GLIDE, ended.least, ended.most))
      return
    }
    const way = (rest: number) => rest * room - height
    const ahead = rests.filter((rest) => !isThrown || way(rest) * speed < 0)
    const [nearest] = ahead.toSorted((a, b) => Math.abs(way(a)) - Math.abs(way(b)))
    if (nearest !== undefined) setHeight(nearest * room)
  }

  /** Answers `true` if the sheet has moved: then the browser must not scroll. */
  const move = ({ clientX, clientY }: Point, time: number): boolean => {
    if (!drag) return false
    if (!drag.isMoving) {
      const [across, down] = [clientX - drag.clientX, clientY - drag.clientY]
      if (Math.hypot(across, down) < SLOP) return false
      if (!takes(across, down, drag)) {
        end(time)
        return false
      }
      drag = { ...drag, clientY: drag.clientY + within(down, -FIRST_STEP, FIRST_STEP), isMoving: true }
    }
    trail = [...trail, { y: clientY, time }].slice(-10)
    follow(drag.seen + drag.clientY - clientY, drag)
    return true
  }

  const cancel = () => {
    trail = []
    pulledDown = 0
    end(0)
  }

  const listening = new AbortController()
  const { signal } = listening
  addEventListener('resize', fit, { signal })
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
