/**
 * Ticks with every second of the clock while the element is drawn, and at once when it comes into sight: not in another
 * tab or far down the stack, not scrolled away, not on a dark screen.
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
