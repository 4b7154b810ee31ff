import { crOrderRepositoryProvider } from '@/data/cr/order/cr_order_repository'
import { keyOfBill } from '@/data/share/pay/bill_records'
import { BillRow } from '@/presentation/common/bill/bill_row'
import { HistoryPage } from '@/presentation/common/history/history_page'
import { historyProvider, servicesProvider } from '@/presentation/common/history/history_provider'
import { Card } from '@/presentation/frame/card/card'
import { routes } from '@/presentation/routes'

const crMyBillRecordProvider =
  historyProvider(crOrderRepositoryProvider, (orders, page, filter) => orders.getBillRecords(page, filter), keyOfBill)

const crServicesProvider = servicesProvider(crOrderRepositoryProvider)

/** Everything that a care receiver has ever paid. */
export function CrMyBillRecordPage() {
  return (
    <HistoryPage
      title="我的账单"
      timeTitle="账单时间"
      empty="暂无账单记录"
      list={crMyBillRecordProvider}
      services={crServicesProvider}
    >
      {(bill) => <Card><BillRow bill={bill} label="已付" way={routes.cr_bill_detail} /></Card>}
    </HistoryPage>
  )
}
