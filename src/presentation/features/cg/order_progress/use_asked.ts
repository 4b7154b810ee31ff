import { useState } from 'react'

import { useListen, useWatch } from '@/core/state/react'

import { type Asked, type CgConsentNotifier, cgConsentProvider } from './cg_consent_notifier'

type State = CgConsentNotifier['state']

/**
 * What was asked for, as `find` has it, for the sheet about it. Once that is no longer open, `onDone` closes the sheet,
 * which stays as it is until it has gone.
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
