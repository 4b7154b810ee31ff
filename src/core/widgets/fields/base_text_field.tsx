import { Field, type FieldLook } from './field'
import { TextInput, type TextInputProps } from './text_input'

export type BaseTextFieldProps = TextInputProps & FieldLook

export function BaseTextField({
  labelText, helperText, errorText, prefixIcon, suffix, className, hintText = ' ', ...input
}: BaseTextFieldProps) {
  return (
    <Field {...{ labelText, helperText, errorText, prefixIcon, suffix, className }}>
      {(control) => <TextInput {...input} {...control} hintText={hintText} />}
    </Field>
  )
}
