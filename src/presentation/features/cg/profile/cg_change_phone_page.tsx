import { useWatch } from '@/core/state/react'
import { cgUserRepositoryProvider } from '@/data/cg/profile/cg_user_repository'
import { ChangePhoneForm } from '@/presentation/common/profile/change_phone_form'

import { CgEditPage } from './cg_edit_page'

export function CgChangePhonePage() {
  const account = useWatch(cgUserRepositoryProvider)
  return (
    <CgEditPage title="更换电话号码">
      {({ user }) => <ChangePhoneForm userRole="cg" phone={user?.phone} readProfile={() => account.getCGUserInfo()} />}
    </CgEditPage>
  )
}
