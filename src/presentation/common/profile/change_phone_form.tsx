import { useState } from 'react'

import { usePage } from '@/core/navigation/page'
import { look } from '@/core/network/look'
import { settledOnce } from '@/core/network/settled'
import { useNotifier, useWatch } from '@/core/state/react'
import { type Validator, validatePhone } from '@/core/utils/validation_utils'
import { ask } from '@/core/widgets/dialogs/ask'
import { BaseTextField } from '@/core/widgets/fields/base_text_field'
import { CodeField } from '@/core/widgets/fields/code_field'
import { crChangePhoneRepositoryProvider } from '@/data/share/change_phone/cr_change_phone_repository'
import { withCountryCode } from '@/presentation/common/account/account_flow'
import { useEdit } from '@/presentation/frame/form/edit_page'
import { FormCard } from '@/presentation/frame/form/form_card'
import { FormPage } from '@/presentation/frame/form/form_page'
import { type Texts, useForm } from '@/presentation/frame/form/use_form'
import { authProvider } from '@/session/auth_provider'

import { withoutCountryCode } from './person_fields'
import type { Profile } from './profile_page'

const validateCode: Validator = (text) => (text?.length === 6 ? null : '请输入6位验证码')

interface Props {
  userRole: 'cr' | 'cg'
  /** The number in the profile. If there is one, the person has to prove by a code that it is theirs. */
  phone: string | null | undefined
}

/** Changes the number by which a person signs in and is called, or adds the first one. */
export function ChangePhoneForm({ userRole, phone }: Props) {
  const [old] = useState(phone) // the profile gets the new number before the page closes
  const [isProven, setProven] = useState(false)
  return old && !isProven
    ? <ProveForm phone={old} userRole={userRole} onProven={() => setProven(true)} />
    : <BindForm old={old} submitText={userRole === 'cg' ? '绑定新手机号' : '确定'} />
}

const proveRules = { code: validateCode }

function ProveForm({ phone, userRole, onProven }: { phone: string; userRole: 'cr' | 'cg'; onProven: () => void }) {
  const { title } = useEdit()
  const phones = useWatch(crChangePhoneRepositoryProvider)
  const form = useForm(proveRules, useState<Texts<'code'>>({}))
  const prove = async () => {
    await phones.rebindVerifyOtpOld(phone, form.texts.code ?? '')
    onProven()
  }
  return (
    <FormPage
      title={title}
      heading="请验证当前手机号码"
      submitText={userRole === 'cg' ? '验证当前手机号' : '确定'}
      canSubmit={form.isComplete}
      onSubmit={prove}
    >
      <FormCard title={phone}>
        <CodeField
          {...form.field('code')}
          labelText="请输入验证码"
          canSend={userRole === 'cr' || !validatePhone(withoutCountryCode(phone))}
          onSend={() => phones.rebindSendOtpOld(phone)}
        />
      </FormCard>
    </FormPage>
  )
}

const bindRules = { phone: validatePhone, code: validateCode }

interface BindProps {
  old: string | null | undefined
  submitText: string
}

function BindForm({ old, submitText }: BindProps) {
  const page = usePage()
  const { title, reload } = useEdit<Profile>()
  const auth = useNotifier(authProvider)
  const { user } = useWatch(authProvider)
  const phones = useWatch(crChangePhoneRepositoryProvider)
  const form = useForm(bindRules, useState<Texts<keyof typeof bindRules>>({}))
  const { phone = '', code = '' } = form.texts

  const send = () => old
    ? phones.rebindSendOtpNew(phone)
    : auth.signupCodeSend({ uuid: user.uuid, phone: withCountryCode(phone), role: user.role })

  const bind = async () => {
    const exchange = () => old
      ? phones.rebindNewPhone(phone, code)
      : auth.signupPhoneBind({ uuid: user.uuid, phone: withCountryCode(phone), code })
    // The proof of the old number counts only once, so the server would refuse a second try. The profile tells whether the
    // first try has worked, unless the person has entered the old number again.
    const isNew = phone !== withoutCountryCode(old ?? '')
    await settledOnce(exchange, async () => isNew && withoutCountryCode((await reload()).user?.phone ?? '') === phone)
    await auth.updateUserInfo({ phoneNumber: withCountryCode(phone) })
    // However the person closes this notice, the number has been changed.
    await ask(page, { title: old ? '手机号码更换成功' : '手机号码添加成功', yes: '我知道了' })
    await look(reload)
    page.close()
  }
  return (
    <FormPage
      title={old ? title : '添加电话号码'}
      heading={old ? undefined : '添加手机号码'}
      submitText={submitText}
      canSubmit={form.isComplete}
      onSubmit={bind}
    >
      <FormCard>
        <BaseTextField {...form.field('phone')} kind="phone" labelText={old ? '新手机号' : '请输入新手机号码'} />
        <CodeField {...form.field('code')} labelText="验证码" canSend={!validatePhone(phone)} onSend={send} />
      </FormCard>
    </FormPage>
  )
}
