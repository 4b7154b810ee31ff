import { useState } from 'react'

import { useWatch } from '@/core/state/react'
import type { CgUserInfoResponse } from '@/data/cg/profile/cg_user_records'
import { cgSignupRepositoryProvider } from '@/data/cg/signup/cg_signup_repository'
import { type Intention, IntentionFields, useIntention } from '@/presentation/common/profile/intention_fields'
import { EditForm } from '@/presentation/frame/form/edit_page'

import { CgEditPage } from './cg_edit_page'

export const CgServiceIntentionEditPage = () =>
  <CgEditPage title="服务意向">{(profile) => <IntentionForm profile={profile} />}</CgEditPage>

function IntentionForm({ profile }: { profile: CgUserInfoResponse }) {
  const signup = useWatch(cgSignupRepositoryProvider)
  const intention = useIntention(useState<Intention>({}), profile)
  const save = async () => signup.setPreferencesInfo(intention.complete())
  return (
    <EditForm heading="请选择服务城市" savedText="保存成功" onSave={save} isIn={intention.isIn}>
      <IntentionFields intention={intention} />
    </EditForm>
  )
}
