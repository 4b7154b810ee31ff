import { useState } from 'react'

import { useWatch } from '@/core/state/react'
import { validatePhone } from '@/core/utils/validation_utils'
import type { CgUserInfoResponse } from '@/data/cg/profile/cg_user_records'
import { cgSignupRepositoryProvider } from '@/data/cg/signup/cg_signup_repository'
import { EmergencyContactFields } from '@/presentation/common/profile/emergency_contact_fields'
import { EditForm } from '@/presentation/frame/form/edit_page'
import { filled, type Texts, useForm } from '@/presentation/frame/form/use_form'

import { CgEditPage } from './cg_edit_page'

const rules = { emergencyContactName: filled('请输入紧急联系人姓名'), emergencyContactPhone: validatePhone }

export const CgEmergencyContactEditPage = () =>
  <CgEditPage title="紧急联系人">{(profile) => <ContactForm {...profile} />}</CgEditPage>

function ContactForm({ user }: CgUserInfoResponse) {
  const signup = useWatch(cgSignupRepositoryProvider)
  const form = useForm(rules, useState<Texts<keyof typeof rules>>({
    emergencyContactName: user?.emergencyContactName || undefined,
    emergencyContactPhone: user?.emergencyContactPhone || undefined,
  }))
  return (
    <EditForm canSubmit={form.isComplete} onSave={() => signup.setContactInfo(form.texts)}>
      <EmergencyContactFields form={form} isWholePage />
    </EditForm>
  )
}
