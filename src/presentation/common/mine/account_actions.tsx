import { usePage } from '@/core/navigation/page'
import { UIHelpers } from '@/core/services/ui_helpers'
import { useScope } from '@/core/state/react'
import { BaseButton } from '@/core/widgets/buttons/base_button'
import { TextButton } from '@/core/widgets/buttons/text_button'
import { QVAlertDialog } from '@/core/widgets/dialogs/qv_alert_dialog'
import type { UserRole } from '@/domain/user_role'
import { temporaryRoleProvider } from '@/presentation/providers/temporary_role_provider'
import { routes } from '@/presentation/routes'
import { authProvider } from '@/session/auth_provider'

import { type AccountChoice, SwitchAccountBottomSheet } from './switch_account_bottom_sheet'

/** The ways out of an account: to none, or to another one. */
export function AccountActions({ userRole }: { userRole: 'cr' | 'cg' }) {
  const page = usePage()
  const scope = useScope()

  const signOut = async (nextRole: UserRole = 'guest') => {
    const isSure = await page.showDialog<boolean>((dialog) => (
      <QVAlertDialog
        title="确定退出登录？"
        cancelText="取消"
        confirmText="确定"
        onCancel={dialog.close}
        onConfirm={() => dialog.close(true)}
      />
    ))
    if (!isSure) return
    const loading = UIHelpers.showLoading('退出登录中...')
    try {
      scope.set(temporaryRoleProvider, nextRole)
      await scope.read(authProvider.notifier).logout()
      // At once: a moment later the guard looks again, and would choose another way out of this account's pages.
      page.go(nextRole === 'guest' ? routes.guest_home.at() : routes.login_main.at())
    } catch {
      UIHelpers.showError('退出登录失败，请稍后重试')
    } finally {
      loading.dismiss()
    }
  }

  const switchAccount = async () => {
    const choice = await page.showSheet<AccountChoice>((sheet) =>
      <SwitchAccountBottomSheet sheet={sheet} userRole={userRole} />)
    if (choice === 'signOut') await signOut()
    if (choice === 'switchRole') await signOut(userRole === 'cr' ? 'cg' : 'cr')
  }

  return (
    <>
      <BaseButton wide onPressed={() => void signOut()}>退出登录</BaseButton>
      <TextButton onPressed={() => void switchAccount()}>切换用户</TextButton>
    </>
  )
}
