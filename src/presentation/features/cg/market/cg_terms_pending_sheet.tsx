import { useState } from 'react'

import { UIHelpers } from '@/core/services/ui_helpers'
import { useScope } from '@/core/state/react'
import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { SheetSurface } from '@/core/widgets/sheets/sheet_surface'
import { WebView, webAddressOf } from '@/core/widgets/web_view/web_view'
import type { PendingGroupedTerms } from '@/data/share/terms/terms_records'
import { termsRepositoryProvider } from '@/data/share/terms/terms_repository'
import { userRoleProvider, uuidProvider } from '@/session/auth_provider'
import Warning from '~icons/material-symbols/error-outline-rounded'

import styles from './cg_terms_pending_sheet.module.css'

interface Props {
  terms: PendingGroupedTerms
  onAgreed: () => void
  /** After a failure, the caregiver may leave without having agreed. */
  onFailed: () => void
}

/** New terms, one after the other. Confirming the last one agrees to all of them. */
export function CgTermsPendingBottomSheet({ terms: { urlList, termsVersionId }, onAgreed, onFailed }: Props) {
  const scope = useScope()
  const [index, setIndex] = useState(0)
  const address = webAddressOf(urlList[index]!)
  const confirm = async () => {
    if (index < urlList.length - 1) return setIndex(index + 1)
    try {
      await scope.read(termsRepositoryProvider)
        .batchAgreement(scope.read(userRoleProvider), termsVersionId, scope.read(uuidProvider))
    } catch (error) {
      onFailed()
      throw error
    }
    UIHelpers.showSuccess('已确认条款')
    onAgreed()
  }
  return (
    <SheetSurface
      icon={<Warning aria-hidden />}
      title="重要通知"
      scrollable={false}
      className={styles.sheet}
      foot={(
        <div key={index} className={styles.foot}>
          <span>{index > 0 && <BaseOutlinedButton onPressed={() => setIndex(index - 1)}>上一个</BaseOutlinedButton>}</span>
          <span>{`${index + 1}/${urlList.length}`}</span>
          <BaseButton onPressed={confirm}>确认</BaseButton>
        </div>
      )}
    >
      <p className={styles.about}>请认真阅读以下通知，点击「确认」即表示您已阅读并同意相关内容，完成所有条款确认后方可接单。</p>
      {address && <WebView key={address} className={styles.page} address={address} title={`重要通知${index + 1}`} />}
    </SheetSurface>
  )
}
