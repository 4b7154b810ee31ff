import { usePage } from '@/core/navigation/page'
import { useNotifier, useWatch } from '@/core/state/react'
import { AccountActions } from '@/presentation/common/mine/account_actions'
import { QVCommonMineEntranceCard, QVCommonMineSettingCard } from '@/presentation/common/mine/mine_cards'
import { QVCommonMineHeaderCard } from '@/presentation/common/mine/mine_header_card'
import { MineTab } from '@/presentation/common/mine/mine_tab'
import { crMineProvider } from '@/presentation/features/cr/common/cr_mine_provider'
import { useTabLoad } from '@/presentation/frame/shell/use_tab_load'
import { routes } from '@/presentation/routes'

export function CrMinePage() {
  const page = usePage()
  const mine = useNotifier(crMineProvider)
  const data = useWatch(crMineProvider, (state) => state.data)
  useTabLoad('cr_mine', () => mine.load({ isDrawn: false }))
  return (
    <MineTab onMessages={() => void page.push(routes.cr_notification_message.at())}>
      <QVCommonMineHeaderCard userRole="cr" mine={data} />
      <QVCommonMineEntranceCard userRole="cr" />
      <QVCommonMineSettingCard />
      <AccountActions userRole="cr" />
    </MineTab>
  )
}
