import { ProfilePage } from '@/presentation/common/profile/profile_page'
import { crMineProfileProvider } from '@/presentation/features/cr/common/cr_mine_provider'

export const CRMineProfilePage = () => <ProfilePage userRole="cr" of={crMineProfileProvider} />
