import { useState } from 'react'

import { IconButton } from '@/core/widgets/buttons/icon_button'
import VisibilityOff from '~icons/material-symbols/visibility-off-outline'
import Visibility from '~icons/material-symbols/visibility-outline'

import { BaseTextField, type BaseTextFieldProps } from './base_text_field'

/**
 * Hides what is typed until the person asks to see it. For a visible text, a Chinese keyboard would compose Chinese words.
 * So the field then asks for an e-mail address: for that, keyboards offer Latin letters.
 */
export function PasswordField(field: Omit<BaseTextFieldProps, 'obscureText' | 'suffix' | 'multiline'>) {
  const [isHidden, setHidden] = useState(true)
  return (
    <BaseTextField
      {...field}
      kind={field.kind ?? (isHidden ? 'text' : 'email')}
      obscureText={isHidden}
      suffix={(
        <IconButton aria-label={isHidden ? '显示密码' : '隐藏密码'} onPressed={() => setHidden(!isHidden)}>
          {isHidden ? <VisibilityOff /> : <Visibility />}
        </IconButton>
      )}
    />
  )
}
