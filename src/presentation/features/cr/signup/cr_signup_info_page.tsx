import { usePage } from '@/core/navigation/page'
import { useNotifier, useWatch } from '@/core/state/react'
import { validatePhone } from '@/core/utils/validation_utils'
import { BaseTextField } from '@/core/widgets/fields/base_text_field'
import { crSignupRepositoryProvider } from '@/data/cr/signup/cr_signup_repository'
import { shareMapRepositoryProvider } from '@/data/share/map/map_repository'
import { shareSignupProgressProvider } from '@/presentation/common/account/share_signup_progress_provider'
import { AddressFields, addressRules, homeRegionDraft, locateAddress } from '@/presentation/common/profile/address_fields'
import { EmailField } from '@/presentation/common/profile/email_field'
import { EmergencyContactFields } from '@/presentation/common/profile/emergency_contact_fields'
import { digitsOf, MeasureFields, measureRules, PersonFields, personRules } from '@/presentation/common/profile/person_fields'
import { draft, useDraft } from '@/presentation/frame/form/draft'
import { FormCard } from '@/presentation/frame/form/form_card'
import { FormPage } from '@/presentation/frame/form/form_page'
import { filled, type Texts, useForm } from '@/presentation/frame/form/use_form'
import { routes } from '@/presentation/routes'

const rules = {
  name: filled('姓名不能为空'),
  ...personRules,
  ...measureRules,
  ...addressRules,
  emergencyContactName: filled('联系人姓名不能为空'),
  emergencyContactPhone: validatePhone,
}

const textsDraft = draft<Texts<keyof typeof rules>>({})
const emailDraft = draft('')

/** The first step of a care receiver's registration: who they are, where they live and whom to call. */
export function CrSignupInfoPage() {
  const page = usePage()
  const signup = useWatch(crSignupRepositoryProvider)
  const maps = useWatch(shareMapRepositoryProvider)
  const progress = useNotifier(shareSignupProgressProvider)
  const form = useForm(rules, useDraft(textsDraft))
  const [email, setEmail] = useDraft(emailDraft)
  const [region, setRegion] = useDraft(homeRegionDraft)

  const save = async () => {
    const { texts } = form
    const address = await locateAddress(maps, region, texts.addressDetail)
    await signup.setBasicInfo({ ...texts, ...address, birthday: digitsOf(texts.birthday), email })
    void progress.setCrProgress('crServingCity')
    void page.push(routes.cr_signup_serving_city.at())
  }

  return (
    <FormPage heading="请完善个人信息" step="第1步，共2步" canSubmit={form.isComplete && region !== undefined} onSubmit={save}>
      <FormCard>
        <BaseTextField {...form.field('name')} labelText="姓名" />
        <PersonFields form={form} />
        <MeasureFields form={form} />
        <EmailField value={email} onChanged={setEmail} />
      </FormCard>
      <FormCard title="地址">
        <AddressFields form={form} region={region} onRegionChosen={setRegion} />
      </FormCard>
      <EmergencyContactFields form={form} />
    </FormPage>
  )
}
