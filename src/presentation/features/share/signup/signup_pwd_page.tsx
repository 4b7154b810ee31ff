import { useState } from 'react'

import { useNotifier, useWatch } from '@/core/state/react'
import { BaseButton } from '@/core/widgets/buttons/base_button'
import { PasswordField } from '@/core/widgets/fields/password_field'
import { useAccountFlow } from '@/presentation/common/account/account_flow'
import styles from '@/presentation/common/account/account_form.module.css'
import { AccountPage } from '@/presentation/common/account/account_page'
import { shareSignupProgressProvider } from '@/presentation/common/account/share_signup_progress_provider'
import { FormCard } from '@/presentation/frame/form/form_card'
import { uuidProvider } from '@/session/auth_provider'

import { firstSignupStep } from './first_signup_step'
import { isAcceptable, passwordProblem } from './new_password'

type Field = 'password' | 'confirmPassword'

/** Passwords are judged as they are sent: without the blanks at their ends. */
export function SignupPwdPage() {
  const { page, auth, role, succeeds } = useAccountFlow()
  const progress = useNotifier(shareSignupProgressProvider)
  const uuid = useWatch(uuidProvider)
  const [texts, setTexts] = useState({ password: '', confirmPassword: '' })
  const [edited, setEdited] = useState<Field>('password')

  const field = (name: Field, other: Field) => ({
    errorText: edited === name ? passwordProblem(texts[name], texts[other]) : null,
    onChanged: (text: string) => {
      setTexts((texts) => ({ ...texts, [name]: text.trim() }))
      setEdited(name)
    },
  })
  const canSubmit = isAcceptable(texts.password, texts.confirmPassword)

  const setUp = async () => {
    if (!(await succeeds(auth.signupSetupPassword({ uuid, ...texts, role }))) || role === 'guest') return
    if (role === 'cr') void progress.setCrProgress('crPersonalInfo')
    else void progress.setCgProgress('cgAgreement')
    void page.push(firstSignupStep(role))
  }

  return (
    <AccountPage title="设置登录密码">
      <FormCard>
        <PasswordField labelText="请输入密码" enterKeyHint="next" {...field('password', 'confirmPassword')} />
        <PasswordField labelText="请再次输入密码" {...field('confirmPassword', 'password')} />
      </FormCard>
      <BaseButton data-submits wide className={styles.main} enabled={canSubmit} onPressed={setUp}>确认</BaseButton>
    </AccountPage>
  )
}
