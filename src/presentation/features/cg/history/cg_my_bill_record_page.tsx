import { cgOrderRepositoryProvider } from '@/data/cg/order/cg_order_repository'
import { keyOfBill } from '@/data/share/pay/bill_records'
import { HistoryPage } from '@/presentation/common/history/history_page'
import { historyProvider, servicesProvider } from '@/presentation/common/history/history_provider'
import { CgBillRow } from '@/presentation/features/cg/common/cg_bill_row'
import { Card } from '@/presentation/frame/card/card'

const cgMyBillRecordProvider =
  historyProvider(cgOrderRepositoryProvider, (orders, page, filter) => orders.getBillRecords(page, filter), keyOfBill)

const cgServicesProvider = servicesProvider(cgOrderRepositoryProvider)

/** Everything that a caregiver has ever earned and taken out. */
export function CgMyBillRecordPage() {
  return (
    <HistoryPage
      title="我的账单"
      timeTitle="日期"
      empty="暂无账单记录"
      list={cgMyBillRecordProvider}
      services={cgServicesProvider}
    >
      {(bill) => <Card><CgBillRow bill={bill} /></Card>}
    </HistoryPage>
  )
}
