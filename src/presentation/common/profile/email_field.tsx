import { BaseTextField } from '@/core/widgets/fields/base_text_field'
import { validateEmail } from '@/presentation/frame/form/use_form'

interface Props {
  value: string
  onChanged: (email: string) => void
}

/** Nobody needs to have an address. Whether a mistake in it holds somebody up is the page's to say. */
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
