import { useState } from 'react'

import { IconButton } from '@/core/widgets/buttons/icon_button'
import VisibilityOff from '~icons/material-symbols/visibility-off-outline'
import Visibility from '~icons/material-symbols/visibility-outline'

import { BaseTextField, type BaseTextFieldProps } from './base_text_field'

/**
 * Hides what is typed until a person asks to see it. What can be seen is an ordinary text to the keyboard, which would
 * compose Chinese words of it: asked for an address, it has Latin letters.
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
