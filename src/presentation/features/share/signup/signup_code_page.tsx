import { useNotifier, useScope, useWatch } from '@/core/state/react'
import { homeOf, useAccountFlow, withCountryCode } from '@/presentation/common/account/account_flow'
import { AccountPage } from '@/presentation/common/account/account_page'
import { CodeForm } from '@/presentation/common/account/code_form'
import { useSentCode } from '@/presentation/common/account/sent_code'
import { shareSignupProgressProvider } from '@/presentation/common/account/share_signup_progress_provider'
import { routes } from '@/presentation/routes'
import { authProvider, currentUserProvider } from '@/session/auth_provider'

import { firstSignupStep } from './first_signup_step'

/** Opens an account with a phone number, or binds the number to an account that was opened through another app. */
export function SignupCodePage({ phone }: { phone: string }) {
  const { page, auth, role, succeeds } = useAccountFlow()
  const scope = useScope()
  const progress = useNotifier(shareSignupProgressProvider)
  const { uuid, openid, registerType } = useWatch(currentUserProvider)
  const isBinding = openid !== '' || registerType.toLowerCase() === 'apple'
  const code = useSentCode(isBinding ? 'bind' : 'signup', phone)
  const number = withCountryCode(phone)

  const bind = async (text: string) => {
    if (!uuid) return
    const bound = await succeeds(auth.signupPhoneBind({ uuid, phone: number, code: text }).then(code.used))
    if (bound) void page.push(firstSignupStep(role))
  }
  const verify = async (verificationCode: string) => {
    if (!(await succeeds(auth.signupCodeVerify({ phone: number, role, verificationCode }).then(code.used)))) return
    if (scope.read(authProvider).user.registerStatus) return page.go(homeOf(role))
    if (role === 'cg') void progress.setCgProgress('passwordSetup')
    else void progress.setCrProgress('passwordSetup')
    void page.push(routes.signup_pwd.at())
  }

  return (
    <AccountPage lead={<>验证码已发送到您的手机<br />+86 {phone}</>}>
      <CodeForm
        submitText="确认"
        onSubmit={isBinding ? bind : verify}
        onResend={() =>
          succeeds(auth.signupCodeSend({ uuid: (isBinding && uuid) || undefined, phone: number, role }).then(code.sent))}
        wait={code.left}
      />
    </AccountPage>
  )
}
