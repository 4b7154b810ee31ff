import { useNotifier, useWatch } from '@/core/state/react'
import { AccountTab } from '@/presentation/common/mine/account_tab'
import { QVCommonMineHeaderCard } from '@/presentation/common/mine/mine_header_card'
import { crMineProvider } from '@/presentation/features/cr/common/cr_mine_provider'

export function CrMinePage() {
  const mine = useNotifier(crMineProvider)
  const data = useWatch(crMineProvider, (state) => state.data)
  return (
    <AccountTab userRole="cr" load={(how) => mine.load(how)}>
      <QVCommonMineHeaderCard userRole="cr" mine={data} />
    </AccountTab>
  )
}
