import { type ComponentType, useState } from 'react'

import { useWatch } from '@/core/state/react'
import { same } from '@/core/utils/same'
import type { CgUserInfoResponse } from '@/data/cg/profile/cg_user_records'
import { cgSignupRepositoryProvider } from '@/data/cg/signup/cg_signup_repository'
import {
  type AnswerFieldsProps, AssessmentFields, ExperienceFields, noAssessment, noExperience,
} from '@/presentation/common/profile/answer_fields'
import { EditForm } from '@/presentation/frame/form/edit_page'
import { textToSend } from '@/presentation/frame/form/use_form'

import { CgEditPage } from './cg_edit_page'

export function CgPastExperienceEditPage() {
  const signup = useWatch(cgSignupRepositoryProvider)
  return (
    <CgEditPage title="过往经历">
      {({ information }) => (
        <AnswerForm
          none={noExperience}
          information={information}
          fields={ExperienceFields}
          onSave={(answers) => signup.setExperienceInfo({
            ...answers, degreeDetail: textToSend(answers.degreeDetail, information?.degreeDetail),
          })}
        />
      )}
    </CgEditPage>
  )
}

export function CgAssessmentItemEditPage() {
  const signup = useWatch(cgSignupRepositoryProvider)
  return (
    <CgEditPage title="评估事项">
      {({ information }) => (
        <AnswerForm
          none={noAssessment}
          information={information}
          fields={AssessmentFields}
          onSave={(answers) => signup.setQuestionInfo({
            ...answers, dialectSpeaks: textToSend(answers.dialectSpeaks, information?.dialectSpeaks),
          })}
        />
      )}
    </CgEditPage>
  )
}

type Information = CgUserInfoResponse['information']

/** The answers that the profile has to these questions. A missing answer is a "no". */
const knownOf = <Answers extends object>(none: Answers, information: Information) =>
  Object.fromEntries(Object.entries(none).map(([name, no]) =>
    [name, information?.[name as keyof typeof information] ?? no])) as Answers

interface Props<Answers> {
  none: Answers
  information: Information
  fields: ComponentType<AnswerFieldsProps<Answers>>
  onSave: (answers: Answers) => Promise<void>
}

function AnswerForm<Answers extends object>({ none, information, fields: Fields, onSave }: Props<Answers>) {
  const known = knownOf(none, information)
  const [answers, setAnswers] = useState(known)
  // A form without any answer can only be saved if that takes back an answer of the profile.
  const canSubmit = Object.values(answers).some(Boolean) || !same(answers, known)
  return (
    <EditForm
      canSubmit={canSubmit}
      savedText="保存成功"
      onSave={() => onSave(answers)}
      isIn={({ information }: CgUserInfoResponse) => same(knownOf(none, information), answers)}
    >
      <Fields answers={answers} onChanged={setAnswers} />
    </EditForm>
  )
}
