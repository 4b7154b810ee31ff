import { usePage } from '@/core/navigation/page'
import { LoadNotifier } from '@/core/state/load_notifier'
import { notifierProvider } from '@/core/state/provider'
import { formattedYMDHMTime } from '@/core/utils/date_texts'
import { BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { ask } from '@/core/widgets/dialogs/ask'
import { LoadedView } from '@/core/widgets/notice/loaded_view'
import { Notice } from '@/core/widgets/notice/notice'
import { cgOrderRepositoryProvider } from '@/data/cg/order/cg_order_repository'
import { BillView, isOfOrder, REVIEWING } from '@/presentation/common/bill/bill_view'
import { cgAuthorizedFeesProvider } from '@/presentation/features/cg/common/cg_authorized_fees'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'
import { type RouteArgs, routes } from '@/presentation/routes'
import Missing from '~icons/material-symbols/receipt-long-off-outline-rounded'

type Args = RouteArgs<'cg_bill_detail'>

const cgBillDetailProvider = notifierProvider((ref, { orderId }: Args) => {
  const orders = ref.watch(cgOrderRepositoryProvider)
  return new LoadNotifier(() => orders.getBillDetail(orderId))
}, { autoDispose: true })

/** What a caregiver earned with one order. */
export function CgBillDetailPage({ orderId, orderType }: Args) {
  const page = usePage()
  const explain = () => void ask(page, { title: '待审核', text: REVIEWING, yes: '确定' })
  return (
    <QVScaffold title="账单详情">
      {orderId === '' ? <Notice icon={Missing}>缺少订单编号</Notice> : (
        <LoadedView of={cgBillDetailProvider}>
          {(bill) => (
            <BillView
              serviceName={bill.serviceName}
              mark={bill.approvalState === 1 && <BaseOutlinedButton onPressed={explain}>待审核</BaseOutlinedButton>}
              facts={[['订单号：', bill.orderId], ['订单完成时间：', formattedYMDHMTime(bill.time) || '-']]}
              lines={bill.amountDetail}
              total={bill.amount}
              totalTitle="合计"
              again={['再次接单', () => page.go(routes.cg_order.at())]}
              onOrder={isOfOrder(bill.serviceName, orderType)
                ? () => void page.push(routes.cg_order_detail.at({ orderId: String(bill.orderId) }))
                : null}
              fees={{ fees: cgAuthorizedFeesProvider, noReceipts: '无' }}
            />
          )}
        </LoadedView>
      )}
    </QVScaffold>
  )
}
