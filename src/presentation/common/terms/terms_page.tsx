import { useState } from 'react'

import { useLoad } from '@/core/navigation/page'
import { markTold } from '@/core/network/tell_failure'
import { useNotifier, useScope, useWatch } from '@/core/state/react'
import { LoadFailure } from '@/core/widgets/notice/notice'
import { WebView, webAddressOf } from '@/core/widgets/web_view/web_view'
import { termsProvider } from '@/data/share/terms/terms_notifier'
import type { UpdateTermConsentResponse } from '@/data/share/terms/terms_records'
import { FormPage } from '@/presentation/frame/form/form_page'
import { uuidProvider } from '@/session/auth_provider'

import styles from './terms_page.module.css'

interface Props {
  heading: string
  submitText?: string
  /** The name of the terms, which is the same for every version. */
  slug: string
  userRole: 'cr' | 'cg'
  /** Leads on once the person has accepted. The button stays busy until this ends. */
  onAccepted: (consent: UpdateTermConsentResponse | null) => Promise<void>
}

/** Terms that people read and accept while they register for a role. */
export function TermsPage({ heading, submitText, slug, userRole, onAccepted }: Props) {
  const scope = useScope()
  const terms = useNotifier(termsProvider)
  const { termList, getRequestState, error } = useWatch(termsProvider)
  const uuid = useWatch(uuidProvider)
  const [shown, setShown] = useState<string>()
  const term = termList.find((term) => term.slug === slug)
  const address = webAddressOf(term?.url ?? '')
  const hasAnswer = getRequestState === 'success' || getRequestState === 'error'

  const reload = useLoad(terms, (terms) => terms.getRecentTerms().catch(markTold))

  const accept = async () => {
    await terms.updateTermConsent({ termsVersionId: term?.id ?? 0, roleCode: userRole, uuid })
    await onAccepted(scope.read(termsProvider).updateResponse)
  }
  return (
    <FormPage
      heading={heading}
      submitText={submitText}
      scrollable={false}
      canSubmit={address !== null && shown === address}
      onSubmit={accept}
    >
      {/* The load event of the frame doesn't bubble: only `onLoadCapture` hears of it. */}
      {address && (
        <div className={styles.terms} onLoadCapture={() => setShown(address)}>
          <WebView key={address} address={address} title={term?.title ?? heading} />
        </div>
      )}
      {!address && hasAnswer && <LoadFailure error={error ?? '请稍后重试'} onRetry={reload} />}
    </FormPage>
  )
}
