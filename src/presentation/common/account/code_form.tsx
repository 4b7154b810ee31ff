import { useState } from 'react'

import { BaseButton } from '@/core/widgets/buttons/base_button'
import { BaseTextField } from '@/core/widgets/fields/base_text_field'
import { FormCard } from '@/presentation/frame/form/form_card'

import styles from './account_form.module.css'
import { ResendLink } from './resend_link'

interface Props {
  submitText: string
  onSubmit: (code: string) => Promise<void>
  onResend: () => Promise<boolean>
  /** Seconds until another code may be sent. */
  wait: () => number
}

/** Asks for the six digits of a text message, and offers to send another one. */
export function CodeForm({ submitText, onSubmit, onResend, wait }: Props) {
  const [first] = useState(() => wait() || undefined)
  const [code, setCode] = useState('')
  return (
    <>
      <FormCard><BaseTextField kind="code" labelText="请输入验证码" onChanged={setCode} /></FormCard>
      <BaseButton data-submits wide className={styles.main} enabled={code.length >= 6} onPressed={() => onSubmit(code)}>
        {submitText}
      </BaseButton>
      <p className={styles.other}>没有收到验证码? <ResendLink onResend={onResend} wait={first} /></p>
    </>
  )
}
