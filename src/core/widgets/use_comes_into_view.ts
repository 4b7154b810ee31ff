import { useLayoutEffect, useRef } from 'react'

/**
 * Give the answer to the heading of what gives way to something else in its place. With large text, the press that leads on
 * lies a screen below it: the next heading is scrolled into view, unless it is there already.
 */
export function useComesIntoView(what: number | undefined) {
  const heading = useRef<HTMLHeadingElement>(null)
  const before = useRef(what)
  useLayoutEffect(() => {
    if (before.current !== undefined && before.current !== what) heading.current?.scrollIntoView({ block: 'nearest' })
    before.current = what
  }, [what])
  return heading
}
