import { useNotifier, useWatch } from '@/core/state/react'
import { AccountTab } from '@/presentation/common/mine/account_tab'
import { QVCommonMineHeaderCard } from '@/presentation/common/mine/mine_header_card'
import { cgMineProvider } from '@/presentation/features/cg/common/cg_mine_provider'

export function CgMinePage() {
  const mine = useNotifier(cgMineProvider)
  const data = useWatch(cgMineProvider, (state) => state.data)
  return (
    <AccountTab userRole="cg" load={(how) => mine.load(how)}>
      <QVCommonMineHeaderCard userRole="cg" mine={data} />
    </AccountTab>
  )
}
