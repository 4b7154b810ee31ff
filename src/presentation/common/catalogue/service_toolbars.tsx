import type { ReactNode } from 'react'

import { usePage } from '@/core/navigation/page'
import { useWatch } from '@/core/state/react'
import { TextButton } from '@/core/widgets/buttons/text_button'
import type { UserRole } from '@/domain/user_role'
import { localeProvider } from '@/presentation/frame/theme/app_localizations'
import { routes } from '@/presentation/routes'

import styles from './service_toolbars.module.css'

/** The bar of the guest's home. */
export function QVMainToolbar() {
  const isChinese = useWatch(localeProvider).startsWith('zh')
  return <TabToolbar title={isChinese ? '晴禾康居' : 'QUVO App'}><AccountLinks /></TabToolbar>
}

/** The bar of the service tab. */
export function QVServiceToolbar({ userRole }: { userRole: UserRole }) {
  return <TabToolbar title="服务">{userRole === 'guest' && <AccountLinks />}</TabToolbar>
}

function TabToolbar({ title, children }: { title: string; children: ReactNode }) {
  return (
    <header className={styles.toolbar}>
      <h1 className={styles.title}>{title}</h1>
      {children}
    </header>
  )
}

function AccountLinks() {
  const page = usePage()
  return (
    <div className={styles.links}>
      <TextButton onPressed={() => void page.push(routes.signup_account_type.at())}>注册</TextButton>
      <span className={styles.line} />
      <TextButton onPressed={() => void page.push(routes.login_account.at())}>登录</TextButton>
    </div>
  )
}
