import { useState } from 'react'

import { isUnanswered } from '@/core/network/app_exception'
import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { BaseTextField } from '@/core/widgets/fields/base_text_field'
import { SheetSurface } from '@/core/widgets/sheets/sheet_surface'

const LENGTH = 6

interface Props {
  /** Fails when the password is wrong. */
  onConfirm: (password: string) => Promise<void>
  onBack: () => void
}

/** The payment password lives in here only, and is gone with the sheet. */
export function PasswordInputBS({ onConfirm, onBack }: Props) {
  const [password, setPassword] = useState('')
  const confirm = () => onConfirm(password).catch((error: unknown) => {
    // Nobody finds the mistake in a row of dots.
    if (!isUnanswered(error)) setPassword('')
    throw error
  })
  return (
    <SheetSurface
      title="付款密码"
      foot={(
        <>
          <BaseOutlinedButton onPressed={onBack}>返回</BaseOutlinedButton>
          <BaseButton enabled={password.length === LENGTH} onPressed={confirm}>确认</BaseButton>
        </>
      )}
    >
      <BaseTextField
        obscureText
        kind="digits"
        maxLength={LENGTH}
        labelText="请输入晴禾康居付款密码"
        value={password}
        onChanged={setPassword}
      />
    </SheetSurface>
  )
}
