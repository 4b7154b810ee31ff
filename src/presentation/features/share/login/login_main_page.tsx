import { useState } from 'react'

import { BaseButton } from '@/core/widgets/buttons/base_button'
import { TextButton } from '@/core/widgets/buttons/text_button'
import { TextLink } from '@/core/widgets/buttons/text_link'
import { BaseTextField } from '@/core/widgets/fields/base_text_field'
import { isWholePhone, phoneProblem, useAccountFlow, withCountryCode } from '@/presentation/common/account/account_flow'
import styles from '@/presentation/common/account/account_form.module.css'
import { AccountPage } from '@/presentation/common/account/account_page'
import { OtherWays } from '@/presentation/common/account/other_ways'
import { useSentCode } from '@/presentation/common/account/sent_code'
import { useAgreement } from '@/presentation/common/account/use_agreement'
import { useWeChatSignIn } from '@/presentation/common/account/wechat_sign_in'
import { FormCard } from '@/presentation/frame/form/form_card'
import { routes } from '@/presentation/routes'

export function LoginMainPage() {
  const { page, auth, role, hasRole, succeeds } = useAccountFlow()
  const wechat = useWeChatSignIn()
  const [phone, setPhone] = useState('')
  const code = useSentCode('login', phone)
  const agreement = useAgreement()

  const sendCode = async () => {
    if (!agreement.isGiven() || !hasRole(routes.login_account.at())) return
    const send = () => succeeds(auth.loginCodeSend({ phone: withCountryCode(phone), role }).then(code.sent))
    if (code.left() || await send()) void page.push(routes.login_by_code.at({ phone }))
  }
  return (
    <AccountPage>
      <FormCard>
        <BaseTextField kind="phone" labelText="请输入手机号" errorText={phoneProblem(phone)} onChanged={setPhone} />
      </FormCard>
      <BaseButton data-submits wide className={styles.main} enabled={isWholePhone(phone)} onPressed={sendCode}>获取短信验证码</BaseButton>
      <TextButton className={styles.second} onPressed={() => void page.push(routes.login_by_pwd.at())}>密码登录</TextButton>
      <p className={styles.other}>
        没有账号，<TextLink onPressed={() => page.replace(routes.signup_phone.at())}>点我注册</TextLink>
      </p>
      <OtherWays caption="其他方式登录" onWeChat={wechat.isBusy ? undefined : () => wechat.start(agreement.isGiven)} />
      {agreement.box}
    </AccountPage>
  )
}
