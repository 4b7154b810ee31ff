import { useLayoutEffect, useRef } from 'react'

/**
 * Scrolls a heading into view when `what` changes, such as from one task to the next in the same place. With large text, the
 * button that leads on lies a screen below the heading. Give the heading what this returns as its `ref`.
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
