import { useState } from 'react'

import { BaseButton } from '@/core/widgets/buttons/base_button'
import { BaseTextField } from '@/core/widgets/fields/base_text_field'
import { PasswordField } from '@/core/widgets/fields/password_field'
import { isWholePhone, phoneProblem, useAccountFlow, withCountryCode } from '@/presentation/common/account/account_flow'
import styles from '@/presentation/common/account/account_form.module.css'
import { AccountPage } from '@/presentation/common/account/account_page'
import { FormCard } from '@/presentation/frame/form/form_card'
import { routes } from '@/presentation/routes'

const SHORTEST_PASSWORD = 6

export function LoginPwdPage() {
  const { auth, role, hasRole, succeeds, enter } = useAccountFlow()
  const [phone, setPhone] = useState('')
  const [password, setPassword] = useState('')

  const login = async () => {
    if (!hasRole(routes.login_account.at())) return
    const done = await succeeds(auth.loginPassword({ phone: withCountryCode(phone), password, role }))
    if (done) enter(routes.signup_pwd.at())
  }
  return (
    <AccountPage title="欢迎回来">
      <FormCard>
        <BaseTextField
          kind="phone"
          labelText="请输入手机号"
          enterKeyHint="next"
          errorText={phoneProblem(phone)}
          onChanged={setPhone}
        />
        <PasswordField labelText="请输入密码" onChanged={(text) => setPassword(text.trim())} />
      </FormCard>
      <BaseButton
        data-submits
        wide
        className={styles.main}
        enabled={isWholePhone(phone) && password.length >= SHORTEST_PASSWORD}
        onPressed={login}
      >
        登录
      </BaseButton>
    </AccountPage>
  )
}
