import { useEffect, useEffectEvent, useRef } from 'react'

/** The next rows are loaded when their place comes this near to what is in sight. */
const AHEAD = '1200px'

/**
 * Stands where the next rows will: at the end of the scrolled element, as its child. Each page needs one of its own (by
 * `key`): if a short page leaves room for another, that is loaded at once.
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
