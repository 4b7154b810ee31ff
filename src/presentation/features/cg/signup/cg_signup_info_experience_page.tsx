import { useWatch } from '@/core/state/react'
import { cgSignupRepositoryProvider } from '@/data/cg/signup/cg_signup_repository'
import { ExperienceFields, noExperience } from '@/presentation/common/profile/answer_fields'
import { draft, useDraft } from '@/presentation/frame/form/draft'
import { FormPage } from '@/presentation/frame/form/form_page'
import { textToSend } from '@/presentation/frame/form/use_form'
import { routes } from '@/presentation/routes'

import { useNextStep } from './use_next_step'

const experienceDraft = draft(noExperience)

/** The fourth step: what the caregiver has learned and done. */
export function CgSignupInfoExperiencePage() {
  const signup = useWatch(cgSignupRepositoryProvider)
  const goOn = useNextStep('cgPersonalInfoQuestion', routes.cg_signup_info_question.at())
  const [experience, setExperience] = useDraft(experienceDraft)

  const save = async () => {
    await signup.setExperienceInfo({ ...experience, degreeDetail: textToSend(experience.degreeDetail) })
    goOn()
  }
  return (
    <FormPage heading="请完善基本个人信息" step="第3步，共4步" onSubmit={save}>
      <ExperienceFields asks answers={experience} onChanged={setExperience} />
    </FormPage>
  )
}
