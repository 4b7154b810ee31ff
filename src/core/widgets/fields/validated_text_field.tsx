import { type Ref, useImperativeHandle, useRef, useState } from 'react'

import { BaseTextField, type BaseTextFieldProps } from './base_text_field'
import type { TextBox } from './text_input'

/** What a page reaches through the field's `ref`. */
export interface ValidatedField {
  /** Shows the error of a field that was never touched. */
  validate(): void
  readonly isValid: boolean
}

interface Props extends Omit<BaseTextFieldProps, 'errorText' | 'ref'> {
  /** Given the text without the blanks at its ends; answers what is wrong with it. */
  validator: (text: string) => string | null
  isRequired?: boolean
  /** `isValid` may have changed. */
  onValidationChanged?: () => void
  ref?: Ref<ValidatedField>
}

/** Says what is wrong with its text, but only after the first change or an explicit check. */
export function ValidatedTextField({
  validator, isRequired = false, onValidationChanged, onChanged, ref, ...field
}: Props) {
  const box = useRef<TextBox>(null)
  const problem = useRef<string | null>(null)
  const [errorText, setErrorText] = useState<string | null>(null)
  const text = () => box.current?.value.trim() ?? ''

  const check = (composing = false) => {
    problem.current = validator(text())
    // Half a word is no mistake yet.
    if (!composing || !problem.current) setErrorText(problem.current)
    onValidationChanged?.()
  }
  useImperativeHandle(ref, () => ({
    validate: () => check(),
    get isValid() {
      return !isRequired || (text() !== '' && problem.current === null)
    },
  }))
  return (
    <BaseTextField
      {...field}
      ref={box}
      errorText={errorText}
      aria-required={isRequired}
      onChanged={(text, composing) => {
        onChanged?.(text, composing)
        check(composing)
      }}
    />
  )
}
