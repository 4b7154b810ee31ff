import { useLayoutEffect, useRef } from 'react'

/**
 * Give the answer to the heading of what gives way to something else in its place. With large text, the press that leads on
 * lies a screen below it: whoever doesn't see the next heading is brought there, and nothing moves for the others.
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
