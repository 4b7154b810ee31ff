import type { ReactNode } from 'react'

import type { CgUserInfoResponse } from '@/data/cg/profile/cg_user_records'
import { cgHomeProvider } from '@/presentation/features/cg/common/cg_home_notifier'
import { cgMineProfileProvider, cgMineProvider } from '@/presentation/features/cg/common/cg_mine_provider'
import { EditPage } from '@/presentation/frame/form/edit_page'

interface Props {
  title: string
  children: (profile: CgUserInfoResponse) => ReactNode
}

/** Changes a part of the profile. Then the tabs are read again, too: they show some of it, or ask for what is missing. */
export const CgEditPage = (props: Props) =>
  <EditPage {...props} of={cgMineProfileProvider} alsoIn={[cgMineProvider, cgHomeProvider]} />
