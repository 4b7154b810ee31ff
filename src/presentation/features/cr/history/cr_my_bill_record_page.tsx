import { PagedList } from '@/core/state/paged_list'
import { notifierProvider } from '@/core/state/provider'
import { useScope } from '@/core/state/react'
import { crOrderRepositoryProvider } from '@/data/cr/order/cr_order_repository'
import { everything, type HistoryFilter } from '@/data/share/order/history_records'
import type { BillRecord } from '@/data/share/pay/bill_records'
import { BillRow } from '@/presentation/common/bill/bill_row'
import { HistoryPage } from '@/presentation/common/history/history_page'
import { Card } from '@/presentation/frame/card/card'
import { routes } from '@/presentation/routes'

const crMyBillRecordProvider = notifierProvider((ref) => {
  const orders = ref.watch(crOrderRepositoryProvider)
  return new PagedList<BillRecord, HistoryFilter>({
    load: (page, filter) => orders.getBillRecords(page, filter), keyOf: ({ id }) => id ?? '', filter: everything,
  })
}, { autoDispose: true })

/** Everything that a care receiver has ever paid. */
export function CrMyBillRecordPage() {
  const scope = useScope()
  return (
    <HistoryPage
      title="我的账单"
      timeTitle="账单时间"
      empty="暂无账单记录"
      list={crMyBillRecordProvider}
      getServices={() => scope.read(crOrderRepositoryProvider).getServiceType()}
    >
      {(bill) => <Card><BillRow bill={bill} label="已付" way={routes.cr_bill_detail} /></Card>}
    </HistoryPage>
  )
}
