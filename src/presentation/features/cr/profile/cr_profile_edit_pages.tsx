import type { ReactNode } from 'react'

import { useWatch } from '@/core/state/react'
import type { CrUserInfoResponse } from '@/data/cr/profile/cr_profile_records'
import { crUserRepositoryProvider } from '@/data/cr/profile/cr_user_repository'
import { crSignupRepositoryProvider } from '@/data/cr/signup/cr_signup_repository'
import { shareMapRepositoryProvider } from '@/data/share/map/map_repository'
import { locateAddress } from '@/presentation/common/profile/address_fields'
import {
  AddressForm, AvatarForm, BasicInfoForm, EmergencyContactForm, type NewAddress,
} from '@/presentation/common/profile/profile_forms'
import { crMineProfileProvider, crMineProvider } from '@/presentation/features/cr/common/cr_mine_provider'
import { EditPage } from '@/presentation/frame/form/edit_page'

interface Props {
  title: string
  children: (profile: CrUserInfoResponse) => ReactNode
}

/** Changes a part of the profile. The tabs show some of it too, so what they show is read again after a change. */
const CrEditPage = (props: Props) => <EditPage {...props} of={crMineProfileProvider} alsoIn={[crMineProvider]} />

export function CRAvatarEditPage() {
  const account = useWatch(crUserRepositoryProvider)
  return (
    <CrEditPage title="更换头像">
      {({ information }) => <AvatarForm information={information} onSave={(photo) => account.uploadCRAvatar(photo)} />}
    </CrEditPage>
  )
}

export function CRBasicInfoEditPage() {
  const signup = useWatch(crSignupRepositoryProvider)
  return (
    <CrEditPage title="个人信息">
      {({ user }) => <BasicInfoForm user={user} onSave={(info) => signup.setBasicInfo(info)} />}
    </CrEditPage>
  )
}

export function CrAddressEditPage() {
  const signup = useWatch(crSignupRepositoryProvider)
  const maps = useWatch(shareMapRepositoryProvider)
  const save = async ({ region, addressDetail }: NewAddress) =>
    signup.setBasicInfo(await locateAddress(maps, region, addressDetail))
  return <CrEditPage title="地址">{({ user }) => <AddressForm user={user} onSave={save} />}</CrEditPage>
}

export function CREmergencyContactEditPage() {
  const signup = useWatch(crSignupRepositoryProvider)
  return (
    <CrEditPage title="紧急联系人">
      {({ user }) => <EmergencyContactForm user={user} onSave={(contact) => signup.setBasicInfo(contact)} />}
    </CrEditPage>
  )
}
