import { useNotifier, useWatch } from '@/core/state/react'
import { BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { Spinner } from '@/core/widgets/spinner'

import { cgConsentProvider, type Kind } from './cg_consent_notifier'
import styles from './waiting_button.module.css'

/** The care receiver hasn't answered yet. Now and then, the caregiver can ask them again. */
export function WaitingButton({ kind }: { kind: Kind }) {
  const consent = useNotifier(cgConsentProvider)
  const pause = useWatch(cgConsentProvider, ({ pause }) => pause)
  return (
    <>
      <p className={styles.waiting} role="status">等待授权...<Spinner className={styles.spinner} /></p>
      <BaseOutlinedButton wide enabled={pause === 0} onPressed={() => consent.refresh(kind)}>
        刷新一下{pause > 0 && <span className={styles.left}> ({pause}s)</span>}
      </BaseOutlinedButton>
    </>
  )
}
