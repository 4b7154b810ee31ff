import { BaseTextField } from '@/core/widgets/fields/base_text_field'
import { validateEmail } from '@/presentation/frame/form/use_form'

interface Props {
  value: string
  onChanged: (email: string) => void
}

/** The address is optional. The page decides whether a wrong one keeps the person from going on. */
export const EmailField = ({ value, onChanged }: Props) => (
  <BaseTextField
    kind="email"
    labelText="邮件(可选)"
    value={value}
    errorText={validateEmail(value)}
    enterKeyHint="next"
    onChanged={(text) => onChanged(text.trim())}
  />
)
