import { useWatch } from '@/core/state/react'
import { cgSignupRepositoryProvider } from '@/data/cg/signup/cg_signup_repository'
import { type BasicInfo, BasicInfoForm } from '@/presentation/common/profile/profile_forms'

import { CgEditPage } from './cg_edit_page'

export function CgBasicInfoEditPage() {
  const signup = useWatch(cgSignupRepositoryProvider)
  const save = async ({ gender = '', height, weight, email, ...info }: BasicInfo) => {
    await signup.setBaseInfo({ ...info, gender, heightCm: Number(height), weightKg: Number(weight) })
    if (email !== undefined) await signup.setContactInfo({ email })
  }
  return <CgEditPage title="个人信息">{({ user }) => <BasicInfoForm user={user} onSave={save} />}</CgEditPage>
}
