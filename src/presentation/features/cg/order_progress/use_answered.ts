import { useListen } from '@/core/state/react'

import { type CgConsentNotifier, cgConsentProvider } from './cg_consent_notifier'

/** Runs once what was asked for, as `isOpen` finds it, waits no more: its sheet has nothing left to say. */
export function useAnswered(isOpen: (state: CgConsentNotifier['state']) => boolean, onAnswered: () => void): void {
  useListen(cgConsentProvider, (state, before) => {
    if (isOpen(before) && !isOpen(state)) onAnswered()
  })
}
