import { usePage } from '@/core/navigation/page'
import { UIHelpers } from '@/core/services/ui_helpers'
import { useScope } from '@/core/state/react'
import { BaseButton } from '@/core/widgets/buttons/base_button'
import { TextButton } from '@/core/widgets/buttons/text_button'
import { ask } from '@/core/widgets/dialogs/ask'
import type { UserRole } from '@/domain/user_role'
import { temporaryRoleProvider } from '@/presentation/frame/theme/temporary_role_provider'
import { routes } from '@/presentation/routes'
import { authProvider } from '@/session/auth_provider'

import { type AccountChoice, SwitchAccountBottomSheet } from './switch_account_sheet'

/** Buttons to sign out, to change to another account, and to have the account deleted. */
export function AccountActions({ userRole }: { userRole: 'cr' | 'cg' }) {
  const page = usePage()
  const scope = useScope()

  const signOut = async (nextRole: UserRole = 'guest') => {
    if (!await ask(page, { title: '确定退出登录？', yes: '确定', no: '取消' })) return
    const loading = UIHelpers.showLoading('退出登录中...')
    try {
      scope.set(temporaryRoleProvider, nextRole)
      await scope.read(authProvider.notifier).logout()
      // At once: a moment later the route guard would lead elsewhere, because this page is for people who are signed in.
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

  const deleteAccount = async () => {
    const isSure = await ask(page, {
      title: '注销账户？',
      text: '注销后一个月内无法再次注册，且您的身份信息和发票资料将彻底删除，无法找回，请慎重决定',
      yes: '注销账户',
      no: '取消',
    })
    if (!isSure) return
    // Only the platform's staff can delete an account.
    const writes = await ask(page, {
      title: '请联系我们注销',
      text: '您的账户目前没有变化。请通过“联系我们”留言或发送邮件，说明需要注销账户。',
      yes: '联系我们',
      no: '取消',
    })
    if (writes) void page.push(routes.guest_contact_us.at())
  }

  return (
    <>
      <BaseButton wide onPressed={() => void signOut()}>退出登录</BaseButton>
      <TextButton onPressed={() => void switchAccount()}>切换用户</TextButton>
      <TextButton onPressed={() => void deleteAccount()}>注销用户</TextButton>
    </>
  )
}
