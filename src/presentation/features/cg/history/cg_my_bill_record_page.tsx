import { PagedList } from '@/core/state/paged_list'
import { notifierProvider } from '@/core/state/provider'
import { useScope } from '@/core/state/react'
import { cgOrderRepositoryProvider } from '@/data/cg/order/cg_order_repository'
import { everything, type HistoryFilter } from '@/data/share/order/history_records'
import type { BillRecord } from '@/data/share/pay/bill_records'
import { HistoryPage } from '@/presentation/common/history/history_page'
import { CgBillRow } from '@/presentation/features/cg/common/cg_bill_row'
import { Card } from '@/presentation/frame/card/card'

const cgMyBillRecordProvider = notifierProvider((ref) => {
  const orders = ref.watch(cgOrderRepositoryProvider)
  return new PagedList<BillRecord, HistoryFilter>({
    load: (page, filter) => orders.getBillRecords(page, filter), keyOf: ({ id }) => id ?? '', filter: everything,
  })
}, { autoDispose: true })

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
