import { useEffect, useState } from 'react'

import { UIHelpers } from '@/core/services/ui_helpers'
import { TextButton } from '@/core/widgets/buttons/text_button'
import { countDown } from '@/core/widgets/count_down'

import { BaseTextField, type BaseTextFieldProps } from './base_text_field'
import styles from './code_field.module.css'

const WAIT_SECONDS = 60

interface Props extends Omit<BaseTextFieldProps, 'kind' | 'suffix'> {
  canSend: boolean
  /** Asks the server to send a text message. */
  onSend: () => Promise<void>
}

/** A field for the six digits of a text message. A button in it asks for the message, at most once a minute. */
export function CodeField({ canSend, onSend, ...field }: Props) {
  const [left, setLeft] = useState(0)
  const isWaiting = left > 0
  useEffect(() => (isWaiting ? countDown(WAIT_SECONDS, setLeft) : undefined), [isWaiting])

  const send = async () => {
    await onSend()
    UIHelpers.showToast('验证码已发送')
    setLeft(WAIT_SECONDS)
  }
  return (
    <BaseTextField
      {...field}
      kind="code"
      suffix={(
        <TextButton className={styles.send} enabled={canSend && !isWaiting} onPressed={send}>
          {isWaiting ? `${left}s后重发` : '获取验证码'}
        </TextButton>
      )}
    />
  )
}
