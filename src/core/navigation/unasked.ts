import { useEffect, useEffectEvent, useState } from 'react'

import type { Turn } from './navigator'

interface Unasked extends Omit<Turn, 'signal'> {
  /** Opens it by `showDialog`, `showSheet` or `ask`, with `turn` among the options. */
  open: (turn: Turn) => Promise<unknown>
}

/**
 * Opens what is due on this page without a tap: requests, news and questions (see `Urgency`). `due` has all that is due now,
 * as the state has it. What is no longer in it closes by itself. Each opens once, in its turn, and only while the page is on
 * top. The returned function opens one again, for a button that leads back to a sheet that the person has closed.
 */
export function useUnasked(due: readonly Unasked[]): (cause: string) => void {
  const [opened] = useState(() => new Map<string, AbortController>())
  const open = (cause: string) => {
    const wanted = due.find((each) => each.cause === cause)
    if (!wanted) return
    opened.get(cause)?.abort()
    const end = new AbortController()
    opened.set(cause, end)
    void wanted.open({ as: wanted.as, cause, onClosed: wanted.onClosed, signal: end.signal })
  }
  const openNew = useEffectEvent((cause: string) => void (opened.has(cause) || open(cause)))
  useEffect(() => {
    const causes = new Set(due.map(({ cause }) => cause))
    for (const [cause, end] of opened) {
      if (causes.has(cause)) continue
      opened.delete(cause)
      end.abort()
    }
    for (const cause of causes) openNew(cause)
  }, [due, opened])
  useEffect(() => () => {
    for (const end of opened.values()) end.abort()
  }, [opened])
  return open
}
