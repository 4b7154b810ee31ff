import { type ReactNode, useEffect } from 'react'

import { useNotifier, useWatch } from '@/core/state/react'
import { authProvider } from '@/session/auth_provider'

const WAIT_MS = 2000

/**
 * Draws nothing itself: the picture is in `index.html`, behind everything, so that people see it before any script runs.
 * Once the account is known and the person has agreed to the terms, the route guard opens the next page.
 */
export function SplashPage({ consent }: { consent: ReactNode }) {
  const auth = useNotifier(authProvider)
  useEffect(() => {
    const timer = setTimeout(() => void auth.checkAuthStatus(), WAIT_MS)
    return () => clearTimeout(timer)
  }, [auth])
  return useWatch(authProvider, ({ showAgreementDialog }) => showAgreementDialog) && consent
}
