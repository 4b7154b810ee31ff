import { BaseTextField } from '@/core/widgets/fields/base_text_field'
import type { CgSignupExperienceInfoRequest, CgSignupQuestionInfoRequest } from '@/data/cg/signup/cg_signup_records'
import { CheckRow } from '@/presentation/frame/card/choice_rows'
import { FormCard } from '@/presentation/frame/form/form_card'

import styles from './fields.module.css'

export interface AnswerFieldsProps<Answers> {
  answers: Answers
  onChanged: (answers: Answers) => void
  /** Turns the statements into questions. The registration does so, the profile doesn't. */
  asks?: boolean
}

/** `question` are the words that turn the statement into a question when they stand before it. */
type Statements<Answers> = readonly (readonly [name: keyof Answers, question: string, statement: string])[]

/** What a caregiver has learned and done, as it is sent. */
export type Experience = Omit<CgSignupExperienceInfoRequest, 'uuid'>
export const noExperience: Experience = {
  hasMedicalRelatedDegree: false,
  degreeDetail: '',
  hasElderyCareExperienceAge55: false,
  hasPatientCareExperience: false,
  understandHospitalProcedure: false,
}

const experiences: Statements<Experience> = [
  ['hasMedicalRelatedDegree', '是否', '有大专以及以上医疗相关学历'],
  ['hasElderyCareExperienceAge55', '是否', '有照顾55岁以上人的经历'],
  ['hasPatientCareExperience', '是否', '有照顾患者的经历'],
  ['understandHospitalProcedure', '是否有', '了解医院的流程（包括并不限于缴费）'],
]

export const ExperienceFields = (props: AnswerFieldsProps<Experience>) => (
  <FormCard title="过往经历">
    <AnswerRows {...props} statements={experiences} />
    {props.answers.hasMedicalRelatedDegree && (
      <>
        <p className={styles.below}>如果有大专及以上的医疗相关学历，请补充说明毕业院校、专业以及时间。</p>
        <FreeText {...props} name="degreeDetail" label="学历详情" />
      </>
    )}
  </FormCard>
)

/** What a caregiver is willing and able to do, as it is sent. */
export type Assessment = Omit<CgSignupQuestionInfoRequest, 'uuid'>
export const noAssessment: Assessment = {
  willingHandlePatientWaste: false,
  willingHelpPatientBath: false,
  capableLiftHeavy90kg: false,
  capableSpeakMandarin: false,
  dialectSpeaks: '',
}

const assessments: Statements<Assessment> = [
  ['willingHandlePatientWaste', '是否有', '接受处理被照顾人的污物'],
  ['willingHelpPatientBath', '是否', '接受帮助被照顾人洗澡'],
  ['capableLiftHeavy90kg', '是否', '可以轻松背动180斤的人'],
  ['capableSpeakMandarin', '是否', '可以讲普通话'],
]

export const AssessmentFields = (props: AnswerFieldsProps<Assessment>) => (
  <FormCard title="评估事项">
    <AnswerRows {...props} statements={assessments} />
    <p className={styles.below}>你还可以说哪些方言</p>
    <FreeText {...props} name="dialectSpeaks" label="方言" />
  </FormCard>
)

function AnswerRows<Answers extends object>(
  { answers, onChanged, asks, statements }: AnswerFieldsProps<Answers> & { statements: Statements<Answers> },
) {
  return statements.map(([name, question, statement]) => (
    <CheckRow key={statement} checked={answers[name] === true} onChanged={(checked) => onChanged({ ...answers, [name]: checked })}>
      {asks && question}{statement}
    </CheckRow>
  ))
}

function FreeText<Answers extends object>(
  { answers, onChanged, name, label }: AnswerFieldsProps<Answers> & { name: keyof Answers; label: string },
) {
  return (
    <BaseTextField
      kind="address"
      labelText={label}
      value={String(answers[name] ?? '')}
      onChanged={(text) => onChanged({ ...answers, [name]: text.trim() })}
    />
  )
}
