import { type ReactNode, useEffect } from 'react'

import { useNotifier, useWatch } from '@/core/state/react'
import { authProvider } from '@/session/auth_provider'

const WAIT_MS = 2000

/**
 * Its picture is part of the start page itself and stands behind everything, so that it is there before any script.
 * Once the account is known and the agreement accepted, the guard leads on from here.
 */
export function SplashPage({ consent }: { consent: ReactNode }) {
  const auth = useNotifier(authProvider)
  useEffect(() => {
    const timer = setTimeout(() => void auth.checkAuthStatus(), WAIT_MS)
    return () => clearTimeout(timer)
  }, [auth])
  return useWatch(authProvider, ({ showAgreementDialog }) => showAgreementDialog) && consent
}
