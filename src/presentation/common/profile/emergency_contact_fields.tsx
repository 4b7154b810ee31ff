import { BaseTextField } from '@/core/widgets/fields/base_text_field'
import { FormCard } from '@/presentation/frame/form/form_card'
import type { Form } from '@/presentation/frame/form/use_form'

/** Whom to call. */
export const EmergencyContactFields = ({ form }: { form: Form<'emergencyContactName' | 'emergencyContactPhone'> }) => (
  <FormCard title="紧急联系人">
    <BaseTextField {...form.field('emergencyContactName')} labelText="联系人姓名" />
    <BaseTextField {...form.field('emergencyContactPhone')} kind="phone" labelText="联系人电话" enterKeyHint="done" />
  </FormCard>
)
