/**
 * Ticks with every second of the clock while somebody can see the element, and at once when it comes into sight: not
 * under another page or tab, not scrolled away, not on a dark screen.
 */
export function followTime(element: Element, tick: () => void): () => void {
  let isInSight = false
  let timer: ReturnType<typeof setTimeout> | undefined
  const go = () => {
    clearTimeout(timer)
    if (!isInSight || document.visibilityState === 'hidden') return
    tick()
    timer = setTimeout(go, 1000 - (Date.now() % 1000))
  }
  const observer = new IntersectionObserver((places) => {
    isInSight = places.at(-1)!.isIntersecting
    go()
  })
  observer.observe(element)
  document.addEventListener('visibilitychange', go)
  return () => {
    clearTimeout(timer)
    observer.disconnect()
    document.removeEventListener('visibilitychange', go)
  }
}
