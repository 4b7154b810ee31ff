import { useWatch } from '@/core/state/react'
import { getAddressIds } from '@/core/utils/address_utils'
import { validatePhone } from '@/core/utils/validation_utils'
import { cgSignupRepositoryProvider } from '@/data/cg/signup/cg_signup_repository'
import { AddressFields, addressRules, homeRegionDraft } from '@/presentation/common/profile/address_fields'
import { EmailField } from '@/presentation/common/profile/email_field'
import { EmergencyContactFields } from '@/presentation/common/profile/emergency_contact_fields'
import { draft, useDraft } from '@/presentation/frame/form/draft'
import { FormCard } from '@/presentation/frame/form/form_card'
import { FormPage } from '@/presentation/frame/form/form_page'
import { filled, type Texts, textToSend, useForm } from '@/presentation/frame/form/use_form'
import { routes } from '@/presentation/routes'

import { useNextStep } from './use_next_step'

const rules = {
  ...addressRules,
  emergencyContactName: filled('联系人姓名不能为空'),
  emergencyContactPhone: validatePhone,
}

const textsDraft = draft<Texts<keyof typeof rules>>({})
const emailDraft = draft('')

/** The third step: where the caregiver lives and whom to call. */
export function CgSignupInfoContactPage() {
  const signup = useWatch(cgSignupRepositoryProvider)
  const goOn = useNextStep('cgPersonalInfoExperience', routes.cg_signup_info_experience.at())
  const form = useForm(rules, useDraft(textsDraft))
  const [email, setEmail] = useDraft(emailDraft)
  const [region, setRegion] = useDraft(homeRegionDraft)

  const save = async () => {
    await signup.setContactInfo({ ...form.texts, ...getAddressIds(region), email: textToSend(email) })
    goOn()
  }
  return (
    <FormPage heading="请完善基本个人信息" step="第2步，共4步" canSubmit={form.isComplete && region !== undefined} onSubmit={save}>
      <FormCard><EmailField value={email} onChanged={setEmail} /></FormCard>
      <FormCard title="地址"><AddressFields form={form} region={region} onRegionChosen={setRegion} /></FormCard>
      <EmergencyContactFields form={form} />
    </FormPage>
  )
}
