import { useEffect, useEffectEvent, useState } from 'react'

import { usePage } from '@/core/navigation/page'
import { AppException, isUnanswered } from '@/core/network/app_exception'
import { settledOnce } from '@/core/network/settled'
import { markTold } from '@/core/network/tell_failure'
import { UIHelpers } from '@/core/services/ui_helpers'
import { useScope, useWatch } from '@/core/state/react'
import { BaseButton } from '@/core/widgets/buttons/base_button'
import { usePress } from '@/core/widgets/buttons/use_press'
import { ask } from '@/core/widgets/dialogs/ask'
import { BaseTextField } from '@/core/widgets/fields/base_text_field'
import { PasswordField } from '@/core/widgets/fields/password_field'
import { Coming } from '@/core/widgets/notice/coming'
import { LoadedView } from '@/core/widgets/notice/loaded_view'
import type { PasswordChange } from '@/data/cr/wallet/cr_wallet_records'
import { crWalletRepositoryProvider } from '@/data/cr/wallet/cr_wallet_repository'
import { sharePayRepositoryProvider } from '@/data/share/pay/share_pay_repository'
import { ResendLink } from '@/presentation/common/account/resend_link'
import { crMineProfileProvider } from '@/presentation/features/cr/common/cr_mine_provider'
import { crWalletProvider } from '@/presentation/features/cr/common/cr_wallet_providers'
import { Card, CardWarning } from '@/presentation/frame/card/card'
import { FormCard } from '@/presentation/frame/form/form_card'
import { FormPage } from '@/presentation/frame/form/form_page'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'
import type { RouteArgs } from '@/presentation/routes'
import { currentUserProvider } from '@/session/auth_provider'

import styles from './cr_payment_password_page.module.css'

const LENGTH = 6

/** Sets the password that payments from the wallet ask for, once the phone number is verified. */
export function CrPaymentPasswordPage({ hasPassword }: RouteArgs<'cr_payment_password'>) {
  const [verificationId, setVerificationId] = useState<number | null>(null)
  return verificationId === null
    ? <PhoneCheck kind={hasPassword ? 'change_password' : 'set_password'} onPassed={setVerificationId} />
    : <NewPassword isChange={hasPassword} verificationId={verificationId} />
}

/** The first and the last three digits. */
function masked(phone: string): string {
  const digits = phone.replace(/\s+/g, '').replace('+86', '')
  return digits.length < 7 ? digits : `${digits.slice(0, 3)}****${digits.slice(-3)}`
}

function PhoneCheck({ kind, onPassed }: { kind: PasswordChange; onPassed: (verificationId: number) => void }) {
  const page = usePage()
  const wallet = useWatch(crWalletRepositoryProvider)
  const { phoneNumber } = useWatch(currentUserProvider)
  const known = useWatch(crMineProfileProvider, ({ data }) => data?.user?.phone)
  const phone = phoneNumber || known || '' // after a sign-in by WeChat, only the profile has the number
  const [isSent, setIsSent] = useState(false)
  const [code, setCode] = useState('')

  const send = async () => {
    await wallet.passwordSendCode(kind)
    setCode('')
    setIsSent(true)
    UIHelpers.showToast('验证码已发送')
    return true
  }
  const [, check] = usePress(async () => {
    try {
      const verificationId = await wallet.passwordVerifyCode(code, kind)
      if (verificationId === null) throw new AppException('验证码校验失败，请重试')
      if (await ask(page, { title: '验证成功', yes: '继续', no: '取消' })) onPassed(verificationId)
    } finally {
      setCode('') // only typing the last digit starts the check, so a full field would allow no other try
    }
  })
  // The sixth digit starts the check. There is no button for that.
  const typed = useEffectEvent(check)
  useEffect(() => {
    if (code.length === LENGTH) typed()
  }, [code])

  return (
    <QVScaffold title="付款密码">
      <Card
        title="请进行手机验证"
        actions={!isSent && phone && <BaseButton onPressed={send}>发送验证码</BaseButton>}
      >
        <p className={styles.phone}>{masked(phone) || '--'}</p>
        {!phone && (
          <LoadedView of={crMineProfileProvider} coming={<Coming as="rows" count={1} />}>
            {() => <CardWarning>手机号为空，请先完善资料</CardWarning>}
          </LoadedView>
        )}
        {isSent && (
          <div className={styles.code}>
            <BaseTextField kind="code" labelText="请输入验证码" helperText="验证码已发送到您的手机" value={code} onChanged={setCode} />
            <p>没有收到验证码？<ResendLink onResend={send} /></p>
          </div>
        )}
      </Card>
    </QVScaffold>
  )
}

function NewPassword({ isChange, verificationId }: { isChange: boolean; verificationId: number }) {
  const page = usePage()
  const wallet = useWatch(crWalletRepositoryProvider)
  const payments = useWatch(sharePayRepositoryProvider)
  const scope = useScope()
  const [password, setPassword] = useState('')
  const [repeated, setRepeated] = useState('')
  const isJudged = repeated.length === LENGTH
  const save = async () => {
    // The server accepts the verification of the phone only once, so a second try would fail. After a lost answer, the app
    // asks whether the new password is valid.
    const isSet = () => payments.verifyPassword(password).then(() => true, (error: unknown) => {
      if (isUnanswered(error)) throw error
      markTold(error)
      return false
    })
    await settledOnce(() => wallet.passwordSet(password, verificationId), isSet)
    UIHelpers.showToast(isChange ? '修改成功' : '设置成功')
    scope.invalidate(crWalletProvider)
    page.close()
  }
  return (
    <FormPage
      title="付款密码"
      heading={isChange ? '设置新付款密码' : '设置付款密码'}
      submitText="确定"
      canSubmit={isJudged && password === repeated}
      onSubmit={save}
    >
      <p className={styles.about}>{isChange ? '请设置新的6位付款密码' : '请设置6位付款密码用于支付'}</p>
      <FormCard>
        <PasswordField
          kind="digits"
          maxLength={LENGTH}
          labelText="请输入6位付款密码"
          errorText={isJudged && password.length < LENGTH ? '请输入6位付款密码' : null}
          value={password}
          onChanged={setPassword}
        />
        <PasswordField
          kind="digits"
          maxLength={LENGTH}
          labelText="再次输入付款密码"
          errorText={isJudged && password.length === LENGTH && password !== repeated ? '两次输入的密码不一致' : null}
          value={repeated}
          onChanged={setRepeated}
        />
      </FormCard>
    </FormPage>
  )
}
