import { useState } from 'react'

import { useListen, useWatch } from '@/core/state/react'

import { type Asked, type CgConsentNotifier, cgConsentProvider } from './cg_consent_notifier'

type State = CgConsentNotifier['state']

/**
 * The request that `find` picks, for the sheet about it. Once the request is no longer open, `onDone` closes the sheet,
 * which shows the last request until it has gone.
 */
export function useAsked(
  find: (state: State) => Asked | null, onDone: (last: Asked | null) => void, isOpen = (state: State) => find(state) !== null,
): Asked | null {
  const asked = useWatch(cgConsentProvider, find)
  const [last, setLast] = useState(asked)
  if (asked && asked !== last) setLast(asked)
  useListen(cgConsentProvider, (state, before) => {
    if (isOpen(before) && !isOpen(state)) onDone(find(before))
  })
  return asked ?? last
}
