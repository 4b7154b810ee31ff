import { useWatch } from '@/core/state/react'
import { cgSignupRepositoryProvider } from '@/data/cg/signup/cg_signup_repository'
import { bindCompany, CompanyCodeFields } from '@/presentation/common/profile/company_code_fields'
import { type Intention, IntentionFields, useIntention } from '@/presentation/common/profile/intention_fields'
import { draft, useDraft } from '@/presentation/frame/form/draft'
import { FormPage } from '@/presentation/frame/form/form_page'
import { routes } from '@/presentation/routes'

import { useNextStep } from './use_next_step'

const intentionDraft = draft<Intention>({})
const codeDraft = draft('')

/** The sixth step: where the caregiver wants to work, at what, and from which company they come. */
export function CgSignupPreferencePage() {
  const signup = useWatch(cgSignupRepositoryProvider)
  const goOn = useNextStep('cgConsent', routes.cg_signup_policy.at())
  const intention = useIntention(useDraft(intentionDraft))
  const [code, setCode] = useDraft(codeDraft)

  const save = async () => {
    const preferences = intention.complete() // fails if something is missing, before the company is bound
    if (code) await bindCompany(signup, code)
    await signup.setPreferencesInfo(preferences)
    goOn()
  }
  return (
    <FormPage heading="请选择服务城市" onSubmit={save}>
      <IntentionFields intention={intention} />
      <CompanyCodeFields labelText="企业代码 (选填)" code={code} onChanged={setCode} />
    </FormPage>
  )
}
