import { useEffect, useEffectEvent } from 'react'

import { usePage } from '@/core/navigation/page'
import { useNotifier, useWatch } from '@/core/state/react'
import { AgreementDialog } from '@/presentation/common/terms/agreement_dialog'
import { authProvider } from '@/session/auth_provider'

import { RejectionNotice } from './rejection_notice'

const WAIT_MS = 2000

/**
 * Its picture is part of the start page itself and stands behind everything, so that it is there before any script.
 * Once the account is known and the agreement accepted, the guard leads on from here.
 */
export function SplashPage() {
  const page = usePage()
  const auth = useNotifier(authProvider)
  const asksConsent = useWatch(authProvider, ({ showAgreementDialog, initializing }) => showAgreementDialog && !initializing)

  const askConsent = useEffectEvent(async () => {
    while (page.isOpen) {
      const agreed = await page.showDialog<boolean>((dialog) => (
        <AgreementDialog onAgree={() => dialog.close(true)} onDisagree={() => dialog.close(false)} />
      ), { outside: false })
      if (!page.isOpen) return
      if (agreed) return auth.acceptAgreement()
      auth.rejectAgreement()
      // However the notice is closed, there is nothing to do here but to be asked again.
      await page.showDialog((notice) => <RejectionNotice onConfirm={() => notice.close()} />)
    }
  })

  useEffect(() => {
    const timer = setTimeout(() => void auth.checkAuthStatus(), WAIT_MS)
    return () => clearTimeout(timer)
  }, [auth])
  useEffect(() => {
    if (asksConsent) void askConsent()
  }, [asksConsent])
  return null
}
