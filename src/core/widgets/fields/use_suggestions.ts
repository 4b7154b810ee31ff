import { useEffect, useEffectEvent, useState } from 'react'

import { tellFailure } from '@/core/network/tell_failure'
import type { RequestState } from '@/domain/request_state'

/** In ms. The search begins when the person hasn't typed for so long. */
const PAUSE = 1000

interface Asked {
  /** `null` while the keyboard has still to make characters of some letters. */
  readonly text: string | null
}

interface Answer<T> {
  readonly asked: Asked
  readonly found: readonly T[]
  readonly state: RequestState
}

/**
 * What a server suggests for the text of a field: asked for when a person pauses, gone with the next key. Give
 * `onChanged` to the field, and call `end` when something was chosen.
 */
export function useSuggestions<T>(search: (text: string) => Promise<readonly T[]>) {
  const [asked, ask] = useState<Asked | null>(null)
  const [answer, setAnswer] = useState<Answer<T> | null>(null)
  const start = useEffectEvent(search)

  useEffect(() => {
    if (!asked?.text) return
    const { text } = asked
    let isWanted = true
    const timer = setTimeout(async () => {
      try {
        const found = await start(text)
        if (isWanted) setAnswer({ asked, found, state: 'success' })
      } catch (error) {
        if (!isWanted) return
        setAnswer({ asked, found: [], state: 'error' })
        tellFailure(error)
      }
    }, PAUSE)
    return () => {
      isWanted = false
      clearTimeout(timer)
    }
  }, [asked])

  const current = answer?.asked === asked ? answer : null
  const waiting: RequestState = asked ? 'loading' : 'idle'
  return {
    found: current?.found ?? [],
    /** `loading` from the first key on. Only with `success` does an empty `found` mean that the server has found nothing. */
    state: current?.state ?? waiting,
    onChanged: (text: string, composing = false) => {
      // Some keyboards hold a word open until the next one, also when nothing is missing: only letters have to wait.
      const isOpen = composing && /[a-z]/i.test(text)
      // A press on a suggestion ends the word, and must still find it there.
      if (text !== asked?.text || current?.state === 'error') ask(text.trim() ? { text: isOpen ? null : text } : null)
    },
    end: () => ask(null),
  }
}
