import { useState } from 'react'

import { BaseButton } from '@/core/widgets/buttons/base_button'
import { TextButton } from '@/core/widgets/buttons/text_button'
import { TextLink } from '@/core/widgets/buttons/text_link'
import { BaseTextField } from '@/core/widgets/fields/base_text_field'
import { hasAgreed, isWholePhone, useAccountFlow, withCountryCode } from '@/presentation/common/account/account_flow'
import styles from '@/presentation/common/account/account_form.module.css'
import { AccountPage } from '@/presentation/common/account/account_page'
import { AgreementCheckbox } from '@/presentation/common/account/agreement_checkbox'
import { OtherWays } from '@/presentation/common/account/other_ways'
import { useWeChatSignIn } from '@/presentation/common/account/wechat_sign_in'
import { routes } from '@/presentation/routes'

export function LoginMainPage() {
  const { page, auth, role, succeeds } = useAccountFlow()
  const wechat = useWeChatSignIn()
  const [phone, setPhone] = useState('')
  const [checked, setChecked] = useState(false)

  const sendCode = async () => {
    if (!hasAgreed(checked)) return
    const sent = await succeeds(auth.loginCodeSend({ phone: withCountryCode(phone), role }))
    if (sent) void page.push(routes.login_by_code.at({ phone }))
  }
  return (
    <AccountPage>
      <BaseTextField kind="phone" labelText="请输入手机号" onChanged={setPhone} />
      <BaseButton wide className={styles.main} enabled={isWholePhone(phone)} onPressed={sendCode}>获取短信验证码</BaseButton>
      <TextButton className={styles.second} onPressed={() => void page.push(routes.login_by_pwd.at())}>密码登录</TextButton>
      <p className={styles.other}>
        没有账号，<TextLink onPressed={() => page.replace(routes.signup_phone.at())}>点我注册</TextLink>
      </p>
      <OtherWays caption="其他方式登录" onWeChat={wechat.isBusy ? undefined : () => wechat.start(checked)} />
      <AgreementCheckbox checked={checked} onChanged={setChecked} />
    </AccountPage>
  )
}
