import { useAccountFlow, withCountryCode } from '@/presentation/common/account/account_flow'
import { AccountPage } from '@/presentation/common/account/account_page'
import { CodeForm } from '@/presentation/common/account/code_form'
import { useSentCode } from '@/presentation/common/account/sent_code'
import { routes } from '@/presentation/routes'

export function LoginCodePage({ phone }: { phone: string }) {
  const { auth, role, hasRole, succeeds, enter } = useAccountFlow()
  const code = useSentCode('login', phone)
  const account = { phone: withCountryCode(phone), role }

  const login = async (verificationCode: string) => {
    if (!hasRole(routes.login_account.at())) return
    if (await succeeds(auth.loginCodeVerify({ ...account, verificationCode }).then(code.used))) enter(routes.signup_pwd.at())
  }
  return (
    <AccountPage title="欢迎回来" lead={<>验证码已发送到您的手机<br />+86 {phone}</>}>
      <CodeForm
        submitText="登录"
        onSubmit={login}
        onResend={() => succeeds(auth.loginCodeSend(account).then(code.sent))}
        wait={code.left}
      />
    </AccountPage>
  )
}
