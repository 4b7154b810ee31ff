import type { Box } from './host_calls'

function common(boxes: readonly Box[]): Box {
  const left = Math.max(...boxes.map((box) => box.left))
  const top = Math.max(...boxes.map((box) => box.top))
  const right = Math.min(...boxes.map((box) => box.left + box.width))
  const bottom = Math.min(...boxes.map((box) => box.top + box.height))
  return { left, top, width: right - left, height: bottom - top }
}

const boxOf = (element: Element): Box => {
  const { left, top, width, height } = element.getBoundingClientRect()
  return { left, top, width, height }
}

/** Elements that cut off what reaches beyond them, such as the scrolling part of a page. */
function framesOf(element: Element): Element[] {
  const parent = element.parentElement
  if (!parent) return []
  return getComputedStyle(parent).overflow === 'visible' ? framesOf(parent) : [parent, ...framesOf(parent)]
}

/**
 * Tells where an element lies and which part of it is to be seen, now and at each change: a view that a host lays over the
 * page has to follow it, and to make way for dialogs, toasts and other pages.
 */
export function followPlace(element: Element, tell: (box: Box, seen: Box | null) => void): () => void {
  const frames = framesOf(element)
  let isFree = true
  const watcher = new IntersectionObserver((entries) => {
    isFree = (entries.at(-1) as { isVisible?: boolean }).isVisible ?? true
  }, { trackVisibility: true, delay: 100 } as IntersectionObserverInit)
  watcher.observe(element)

  let told = ''
  let timer: ReturnType<typeof setTimeout>
  let frame = 0
  const look = () => {
    const box = boxOf(element)
    const seen = common([box, ...frames.map(boxOf)])
    const now: [Box, Box | null] = [box, isFree && seen.width > 0 && seen.height > 0 ? seen : null]
    if (JSON.stringify(now) === told) {
      timer = setTimeout(look, 100)
      return
    }
    told = JSON.stringify(now)
    tell(...now)
    frame = requestAnimationFrame(look) // what moves goes on moving
  }
  look()
  return () => {
    watcher.disconnect()
    clearTimeout(timer)
    cancelAnimationFrame(frame)
  }
}
