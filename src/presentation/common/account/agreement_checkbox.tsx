import { usePage } from '@/core/navigation/page'
import { useWatch } from '@/core/state/react'
import { AgreementText } from '@/presentation/common/terms/agreement_text'
import { temporaryRoleProvider } from '@/presentation/frame/theme/temporary_role_provider'
import { routes } from '@/presentation/routes'

import styles from './agreement_checkbox.module.css'

interface Props {
  checked: boolean
  onChanged: (checked: boolean) => void
}

export function AgreementCheckbox({ checked, onChanged }: Props) {
  const page = usePage()
  const role = useWatch(temporaryRoleProvider)
  const openAgreements = () => void page.push(routes.guest_agreements.at({ role }))
  return (
    <label className={styles.row}>
      <input type="checkbox" checked={checked} onChange={({ target }) => onChanged(target.checked)} />
      <AgreementText
        text="我已阅读并同意服务协议和个人信息处理规则"
        links={[{ text: '服务协议和个人信息处理规则', onTap: openAgreements }]}
      />
    </label>
  )
}
