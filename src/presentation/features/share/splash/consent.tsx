import { useEffect, useEffectEvent } from 'react'

import { usePage } from '@/core/navigation/page'
import { useNotifier } from '@/core/state/react'
import { AgreementDialog } from '@/presentation/common/terms/agreement_dialog'
import { authProvider } from '@/session/auth_provider'

import { RejectionNotice } from './rejection_notice'

/** Asks above the splash page, until the agreement is accepted. */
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
      // However the notice is closed, there is nothing to do here but to be asked again.
      await page.showDialog((notice) => <RejectionNotice onConfirm={() => notice.close()} />)
    }
  })
  useEffect(() => void ask(), [])
  return null
}
