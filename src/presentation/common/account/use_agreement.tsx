import { useRef, useState } from 'react'

import { usePage } from '@/core/navigation/page'
import { UIHelpers } from '@/core/services/ui_helpers'
import { useWatch } from '@/core/state/react'
import { AgreementText } from '@/presentation/common/terms/agreement_text'
import { temporaryRoleProvider } from '@/presentation/frame/theme/temporary_role_provider'
import { routes } from '@/presentation/routes'

import styles from './use_agreement.module.css'

interface Options {
  /** Whether the agreement is all that is missing: then its row stands out. */
  isNext?: boolean
}

/** The box by which people agree to the terms before they sign in or sign up. */
export function useAgreement({ isNext = false }: Options = {}) {
  const page = usePage()
  const role = useWatch(temporaryRoleProvider)
  const [checked, setChecked] = useState(false)
  const [isMissing, setMissing] = useState(false)
  const row = useRef<HTMLLabelElement>(null)

  /** Whether the box is ticked. If it isn't, the person is told, and sees which box is meant. */
  const isGiven = () => {
    if (!checked) {
      UIHelpers.showToast('请先阅读并同意服务协议和个人信息处理规则')
      setMissing(true)
      row.current?.scrollIntoView({ block: 'nearest' })
    }
    return checked
  }
  const box = (
    <label ref={row} className={styles.row} data-missing={((isMissing || isNext) && !checked) || undefined}>
      <input type="checkbox" checked={checked} onChange={({ target }) => setChecked(target.checked)} />
      <AgreementText
        text="我已阅读并同意服务协议和个人信息处理规则"
        links={[{
          text: '服务协议和个人信息处理规则',
          onTap: () => void page.push(routes.guest_agreements.at({ role })),
        }]}
      />
    </label>
  )
  return { checked, isGiven, box }
}
