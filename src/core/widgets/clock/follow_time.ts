/**
 * Calls `tick` with every second of the clock while people can see the element, and at once when it comes into sight. They
 * don't see it in another tab, far down the stack, scrolled away, or on a dark screen.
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
