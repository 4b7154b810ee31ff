import { useId, useRef, useState } from 'react'

import { isUnanswered } from '@/core/network/app_exception'
import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { type TextBox, TextInput } from '@/core/widgets/fields/text_input'
import { SheetSurface } from '@/core/widgets/sheets/sheet_surface'

import styles from './password_input_sheet.module.css'
import { type Purchase, PurchaseCard } from './purchase'

const LENGTH = 6

interface Props {
  purchase: Purchase
  /** Fails when the password is wrong. */
  onConfirm: (password: string) => Promise<void>
  onBack: () => void
}

/** Only this sheet keeps the payment password, which is gone when the sheet closes. */
export function PasswordInputBS({ purchase, onConfirm, onBack }: Props) {
  const id = useId()
  const field = useRef<TextBox>(null)
  const [password, setPassword] = useState('')
  const confirm = () => onConfirm(password).catch((error: unknown) => {
    // People can't find their mistake in a row of dots, so they type the password anew.
    if (!isUnanswered(error)) {
      setPassword('')
      setTimeout(() => field.current?.focus()) // once the field is no longer locked
    }
    throw error
  })
  return (
    <SheetSurface
      title="付款密码"
      foot={(
        <>
          <BaseButton wide enabled={password.length === LENGTH} onPressed={confirm}>确认</BaseButton>
          <BaseOutlinedButton wide onPressed={onBack}>返回</BaseOutlinedButton>
        </>
      )}
    >
      <PurchaseCard {...purchase} />
      <label className={styles.label} htmlFor={id}>请输入晴禾康居付款密码</label>
      <TextInput
        ref={field}
        id={id}
        obscureText
        kind="digits"
        maxLength={LENGTH}
        className={styles.dots}
        value={password}
        onChanged={setPassword}
      />
    </SheetSurface>
  )
}
