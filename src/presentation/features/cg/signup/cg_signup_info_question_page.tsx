import { useWatch } from '@/core/state/react'
import { cgSignupRepositoryProvider } from '@/data/cg/signup/cg_signup_repository'
import { AssessmentFields, noAssessment } from '@/presentation/common/profile/answer_fields'
import { draft, useDraft } from '@/presentation/frame/form/draft'
import { FormPage } from '@/presentation/frame/form/form_page'
import { textToSend } from '@/presentation/frame/form/use_form'
import { routes } from '@/presentation/routes'

import { useNextStep } from './use_next_step'

const assessmentDraft = draft(noAssessment)

/** The fifth step: what the caregiver is willing and able to do. */
export function CgSignupInfoQuestionPage() {
  const signup = useWatch(cgSignupRepositoryProvider)
  const goOn = useNextStep('cgPersonalInfoPreference', routes.cg_signup_preference.at())
  const [assessment, setAssessment] = useDraft(assessmentDraft)

  const save = async () => {
    await signup.setQuestionInfo({ ...assessment, dialectSpeaks: textToSend(assessment.dialectSpeaks) })
    goOn()
  }
  return (
    <FormPage heading="请完善基本个人信息" step="第4步，共4步" onSubmit={save}>
      <AssessmentFields asks answers={assessment} onChanged={setAssessment} />
    </FormPage>
  )
}
