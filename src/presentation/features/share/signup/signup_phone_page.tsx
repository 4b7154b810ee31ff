import { useState } from 'react'

import { useWatch } from '@/core/state/react'
import { BaseButton } from '@/core/widgets/buttons/base_button'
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
import { currentUserProvider } from '@/session/auth_provider'

export function SignupPhonePage() {
  const { page, auth, role, hasRole, succeeds } = useAccountFlow()
  const { uuid } = useWatch(currentUserProvider)
  const wechat = useWeChatSignIn()
  const [phone, setPhone] = useState('')
  const code = useSentCode('signup', phone)
  const agreement = useAgreement({ isNext: isWholePhone(phone) })

  const canSend = isWholePhone(phone) && agreement.checked && !wechat.isBusy

  const sendCode = async () => {
    if (!hasRole(routes.signup_account_type.at())) return
    const send = () => succeeds(auth.signupCodeSend({ phone: withCountryCode(phone), role }).then(code.sent))
    if (!code.left() && !await send()) return
    // Another person may have left an unfinished account on this phone. This sign-up opens one of its own.
    if (uuid) await auth.logout()
    void page.push(routes.signup_code.at({ phone }))
  }
  return (
    <AccountPage>
      <FormCard>
        <BaseTextField kind="phone" labelText="请输入手机号" errorText={phoneProblem(phone)} onChanged={setPhone} />
      </FormCard>
      <BaseButton data-submits wide className={styles.main} enabled={canSend} onPressed={sendCode}>获取短信验证码</BaseButton>
      <p className={styles.other}>
        已有账户？<TextLink onPressed={() => page.replace(routes.login_main.at())}>点我登录</TextLink>
      </p>
      <OtherWays caption="其他方式注册" onWeChat={wechat.isBusy ? undefined : () => wechat.start(agreement.isGiven)} />
      {agreement.box}
    </AccountPage>
  )
}
