import { ChangePhoneForm } from '@/presentation/common/profile/change_phone_form'
import { crMineProfileProvider } from '@/presentation/features/cr/common/cr_mine_provider'
import { EditPage } from '@/presentation/frame/form/edit_page'

export const CrChangePhonePage = () => (
  <EditPage title="更换电话号码" of={crMineProfileProvider}>
    {({ user }) => <ChangePhoneForm userRole="cr" phone={user?.phone} />}
  </EditPage>
)
