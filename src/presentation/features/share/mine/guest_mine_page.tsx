import { QVCommonMineEntranceCard, QVCommonMineSettingCard } from '@/presentation/common/mine/mine_cards'
import { QVCommonMineHeaderCard } from '@/presentation/common/mine/mine_header_card'
import { MineTab } from '@/presentation/common/mine/mine_tab'

export const GuestMinePage = () => (
  <MineTab>
    <QVCommonMineHeaderCard userRole="guest" />
    <QVCommonMineEntranceCard userRole="guest" />
    <QVCommonMineSettingCard />
  </MineTab>
)
