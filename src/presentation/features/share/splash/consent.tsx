import { useEffect, useEffectEvent } from 'react'

import { usePage } from '@/core/navigation/page'
import { useNotifier } from '@/core/state/react'
import { AgreementDialog } from '@/presentation/common/terms/agreement_dialog'
import { authProvider } from '@/session/auth_provider'

import { RejectionNotice } from './rejection_notice'

/** Asks for consent above the splash page, until the person agrees. */
export function Consent() {
  const page = usePage()
  const auth = useNotifier(authProvider)
  const ask = useEffectEvent(async () => {
    while (page.isOpen) {
      const agreed = await page.showDialog<boolean>((dialog) => (
        <AgreementDialog onAgree={() => dialog.close(true)} onDisagree={() => dialog.close(false)} />
      ), { outside: false })
      if (!page.isOpen) return
      if (agreed) return auth.acceptAgreement()
      // However the person closes this notice, the question comes again: without consent, the app does nothing.
      await page.showDialog((notice) => <RejectionNotice onConfirm={() => notice.close()} />)
    }
  })
  useEffect(() => void ask(), [])
  return null
}
