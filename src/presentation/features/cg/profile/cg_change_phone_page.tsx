import { ChangePhoneForm } from '@/presentation/common/profile/change_phone_form'

import { CgEditPage } from './cg_edit_page'

export const CgChangePhonePage = () => (
  <CgEditPage title="更换电话号码">{({ user }) => <ChangePhoneForm userRole="cg" phone={user?.phone} />}</CgEditPage>
)
