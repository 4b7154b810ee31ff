import { useEffect, useEffectEvent, useRef } from 'react'

/** What comes next is wanted when its place comes this near. */
const AHEAD = '1200px'

/**
 * Stands at the end of what scrolls, as a child of it, where the next rows will. Each has its own (by `key`), so that
 * one that leaves room for another is followed by it.
 */
export function NextPage({ onNear }: { onNear: () => void }) {
  const place = useRef<HTMLDivElement>(null)
  const comeNear = useEffectEvent(onNear)
  useEffect(() => {
    const observer = new IntersectionObserver((places) => {
      if (places.at(-1)?.isIntersecting) comeNear()
    }, { root: place.current!.parentElement, rootMargin: AHEAD })
    observer.observe(place.current!)
    return () => observer.disconnect()
  }, [])
  return <div ref={place} />
}
