import { RegistrationType } from '@/domain/order_options'

import { ChoiceSection } from './choice_section'

const answers = RegistrationType.values.map(({ id, description }) => ({ id, label: description }))

/** Who makes the appointment at the hospital. */
export const CrRegistionWidget = () => (
  <ChoiceSection
    of="registration"
    title="挂号"
    choice="registrationTypeId"
    answers={answers}
    note="照护师将为您预约挂号，您的个人信息会在安全的情况下授权给照护师用于挂号，并无法自动使用医保"
  />
)
