import { usePageVisibility } from '@/core/navigation/page'
import { BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import type { UserRole } from '@/domain/user_role'
import { useChosenRole } from '@/presentation/frame/theme/use_chosen_role'
import Caregiver from '~icons/material-symbols/health-and-safety-outline-rounded'
import CareReceiver from '~icons/material-symbols/person-outline-rounded'

import { AccountPage } from './account_page'
import styles from './role_choice.module.css'

/** Asks for the role before anything else. A person who comes back to this page has to choose again. */
export function RoleChoice({ title, onChosen }: { title: string; onChosen: () => void }) {
  const setRole = useChosenRole()
  const choose = (role: UserRole) => {
    setRole(role)
    onChosen()
  }
  usePageVisibility({ onResume: () => setRole('guest') })
  return (
    <AccountPage title={title} lead={<>预约服务请选择我是用户，<br />成为晴禾康居照护师请选择我是照护师</>}>
      <BaseOutlinedButton wide className={styles.role} onPressed={() => choose('cr')}>
        <CareReceiver />我是用户
      </BaseOutlinedButton>
      <BaseOutlinedButton wide className={styles.role} onPressed={() => choose('cg')}>
        <Caregiver />我是照护师
      </BaseOutlinedButton>
    </AccountPage>
  )
}
