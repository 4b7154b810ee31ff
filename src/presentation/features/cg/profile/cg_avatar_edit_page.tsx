import { useWatch } from '@/core/state/react'
import { cgUserRepositoryProvider } from '@/data/cg/profile/cg_user_repository'
import { AvatarForm } from '@/presentation/common/profile/profile_forms'

import { CgEditPage } from './cg_edit_page'

export function CgAvatarEditPage() {
  const account = useWatch(cgUserRepositoryProvider)
  return (
    <CgEditPage title="更换头像">
      {({ information }) => <AvatarForm information={information} onSave={(photo) => account.uploadCGAvatar(photo)} />}
    </CgEditPage>
  )
}
