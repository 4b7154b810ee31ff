import { useWatch } from '@/core/state/react'
import { getAddressIds } from '@/core/utils/address_utils'
import { cgSignupRepositoryProvider } from '@/data/cg/signup/cg_signup_repository'
import { AddressForm, type NewAddress } from '@/presentation/common/profile/profile_forms'

import { CgEditPage } from './cg_edit_page'

export function CgAddressEditPage() {
  const signup = useWatch(cgSignupRepositoryProvider)
  const save = ({ region, addressDetail }: NewAddress) =>
    signup.setContactInfo({ ...getAddressIds(region), addressDetail })
  return <CgEditPage title="地址">{({ user }) => <AddressForm user={user} onSave={save} />}</CgEditPage>
}
