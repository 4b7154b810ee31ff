import type { Box } from './host_calls'

const boxOf = (element: Element): Box => {
  const { left, top, width, height } = element.getBoundingClientRect()
  return { left, top, width, height }
}

function overlapOf(boxes: readonly Box[]): Box | null {
  const left = Math.max(...boxes.map((box) => box.left))
  const top = Math.max(...boxes.map((box) => box.top))
  const width = Math.min(...boxes.map((box) => box.left + box.width)) - left
  const height = Math.min(...boxes.map((box) => box.top + box.height)) - top
  return width > 0 && height > 0 ? { left, top, width, height } : null
}

/** The elements around this one that cut off what reaches beyond them, such as the scrolling part of a page. */
function framesOf(element: Element): Element[] {
  const parent = element.parentElement
  if (!parent) return []
  return getComputedStyle(parent).overflow === 'visible' ? framesOf(parent) : [parent, ...framesOf(parent)]
}

/** Buttons, panels and toasts that may float over a map. Anything else over it, such as a dialog, hides the whole map. */
const FLOATING = '[data-over-map] > *'

function isCovered(element: Element, { left, top, width, height }: Box): boolean {
  const found = document.elementFromPoint(left + width / 2, top + height / 2)
  return !element.contains(found) && !found?.closest(FLOATING)
}

/** Where an element lies, which part of it people can see, and what floats over that part. */
function placeOf(element: Element, frames: readonly Element[]) {
  const box = boxOf(element)
  const part = overlapOf([box, ...frames.map(boxOf)])
  const seen = part && !isCovered(element, part) ? part : null
  const floating = [...document.querySelectorAll(FLOATING)]
    .filter((other) => other.checkVisibility({ checkOpacity: true, checkVisibilityCSS: true }))
  return { ...box, seen, above: seen ? floating.flatMap((other) => overlapOf([seen, boxOf(other)]) ?? []) : [] }
}

/**
 * Calls `tell` with the place of an element, now and whenever it changes. The host's map, above the page, follows it. It looks
 * ten times a second, but not while the element lies in another tab or far down the stack: there it may stay for days.
 */
export function followPlace(element: Element, tell: (place: ReturnType<typeof placeOf>) => void): () => void {
  const frames = framesOf(element)
  let told = ''
  let isInSight = false
  let timer: ReturnType<typeof setTimeout>
  let frame = 0
  const look = () => {
    const place = placeOf(element, frames)
    const now = JSON.stringify(place)
    if (now === told) {
      if (isInSight) timer = setTimeout(look, 100)
      return
    }
    told = now
    tell(place)
    frame = requestAnimationFrame(look) // an element that has moved may go on moving
  }
  const stop = () => {
    clearTimeout(timer)
    cancelAnimationFrame(frame)
  }
  const observer = new IntersectionObserver((places) => {
    isInSight = places.at(-1)!.isIntersecting
    stop()
    look()
  })
  observer.observe(element)
  look()
  return () => {
    stop()
    observer.disconnect()
  }
}
