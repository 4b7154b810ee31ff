import { useWatch } from '@/core/state/react'
import { cgSignupRepositoryProvider } from '@/data/cg/signup/cg_signup_repository'
import { EmergencyContactForm } from '@/presentation/common/profile/profile_forms'

import { CgEditPage } from './cg_edit_page'

export function CgEmergencyContactEditPage() {
  const signup = useWatch(cgSignupRepositoryProvider)
  return (
    <CgEditPage title="紧急联系人">
      {({ user }) => <EmergencyContactForm user={user} onSave={(contact) => signup.setContactInfo(contact)} />}
    </CgEditPage>
  )
}
