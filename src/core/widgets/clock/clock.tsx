import { useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react'

import { followTime } from './follow_time'

interface Props {
  /** Gives the text for this time, such as how long it is until another time. */
  children: (now: number) => string
  className?: string
}

/** A text that follows the time. A tick changes nothing else on the page, and no screen reader speaks every second. */
export function Clock({ children, className }: Props) {
  const place = useRef<HTMLSpanElement>(null)
  const write = useEffectEvent(() => { place.current!.textContent = children(Date.now()) })
  useLayoutEffect(() => write())
  useEffect(() => followTime(place.current!, () => write()), [])
  return <span ref={place} role="timer" aria-live="off" className={className} />
}
