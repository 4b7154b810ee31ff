import { useScope } from '@/core/state/react'
import { cgOrderRepositoryProvider } from '@/data/cg/order/cg_order_repository'
import { HistoryPage } from '@/presentation/common/history/history_page'
import { historyProvider } from '@/presentation/common/history/history_provider'
import { CgBillRow } from '@/presentation/features/cg/common/cg_bill_row'
import { Card } from '@/presentation/frame/card/card'

const cgMyBillRecordProvider =
  historyProvider(cgOrderRepositoryProvider, (orders, page, filter) => orders.getBillRecords(page, filter), ({ id }) => id ?? '')

/** Everything that a caregiver has ever earned and taken out. */
export function CgMyBillRecordPage() {
  const scope = useScope()
  return (
    <HistoryPage
      title="我的账单"
      timeTitle="日期"
      empty="暂无账单记录"
      list={cgMyBillRecordProvider}
      getServices={() => scope.read(cgOrderRepositoryProvider).getServiceType()}
    >
      {(bill) => <Card><CgBillRow bill={bill} /></Card>}
    </HistoryPage>
  )
}
