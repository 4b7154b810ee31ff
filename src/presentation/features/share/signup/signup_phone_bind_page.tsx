import { useState } from 'react'

import { useBackQuestion } from '@/core/navigation/page'
import { useWatch } from '@/core/state/react'
import { BaseButton } from '@/core/widgets/buttons/base_button'
import { TextLink } from '@/core/widgets/buttons/text_link'
import { BaseTextField } from '@/core/widgets/fields/base_text_field'
import { isWholePhone, phoneProblem, useAccountFlow, withCountryCode } from '@/presentation/common/account/account_flow'
import styles from '@/presentation/common/account/account_form.module.css'
import { AccountPage } from '@/presentation/common/account/account_page'
import { useSentCode } from '@/presentation/common/account/sent_code'
import { FormCard } from '@/presentation/frame/form/form_card'
import { routes } from '@/presentation/routes'
import { uuidProvider } from '@/session/auth_provider'

import { firstSignupStep } from './first_signup_step'

/** Asks a person who signs up by WeChat for a phone number; a care receiver may skip it. */
export function SignupPhoneBindPage() {
  const { page, auth, role, succeeds } = useAccountFlow()
  const uuid = useWatch(uuidProvider)
  const [phone, setPhone] = useState('')
  const code = useSentCode('bind', phone)

  // Going back ends the sign-up by WeChat. Otherwise the next person could bind their phone to this account.
  useBackQuestion(() => {
    void auth.logout()
    page.close()
  })

  const sendCode = async () => {
    const account = { uuid: uuid || undefined, phone: withCountryCode(phone), role }
    if (code.left() || await succeeds(auth.signupCodeSend(account).then(code.sent))) void page.push(routes.signup_code.at({ phone }))
  }
  return (
    <AccountPage title="手机号码绑定">
      <FormCard>
        <BaseTextField kind="phone" labelText="请输入手机号" errorText={phoneProblem(phone)} onChanged={setPhone} />
      </FormCard>
      <BaseButton data-submits wide className={styles.main} enabled={isWholePhone(phone)} onPressed={sendCode}>获取验证码</BaseButton>
      {role === 'cr' && (
        <p className={styles.other}>
          <TextLink onPressed={() => void page.push(firstSignupStep(role))}>暂不绑定</TextLink>
        </p>
      )}
    </AccountPage>
  )
}
