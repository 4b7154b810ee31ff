import { BaseTextField } from '@/core/widgets/fields/base_text_field'
import { FormCard } from '@/presentation/frame/form/form_card'
import type { Form } from '@/presentation/frame/form/use_form'

interface Props {
  form: Form<'emergencyContactName' | 'emergencyContactPhone'>
  /** The page has no other fields, and its title says what these are for. */
  isWholePage?: boolean
}

export function EmergencyContactFields({ form, isWholePage }: Props) {
  const who = isWholePage ? '紧急联系人' : '联系人'
  return (
    <FormCard title={isWholePage ? undefined : '紧急联系人'}>
      <BaseTextField {...form.field('emergencyContactName')} labelText={`${who}姓名`} />
      <BaseTextField {...form.field('emergencyContactPhone')} kind="phone" labelText={`${who}电话`} enterKeyHint="done" />
    </FormCard>
  )
}
