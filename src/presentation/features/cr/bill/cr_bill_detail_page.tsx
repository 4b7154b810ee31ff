import { usePage } from '@/core/navigation/page'
import { LoadNotifier } from '@/core/state/load_notifier'
import { notifierProvider } from '@/core/state/provider'
import { formattedYMDHMTime } from '@/core/utils/date_texts'
import { yuan } from '@/core/utils/money'
import { LoadedView } from '@/core/widgets/notice/loaded_view'
import { Notice } from '@/core/widgets/notice/notice'
import { QVHorizontalDivider } from '@/core/widgets/qv_horizontal_divider'
import { Spread } from '@/core/widgets/spread/spread'
import type { CrBillDetailResponse } from '@/data/cr/wallet/cr_wallet_records'
import { crWalletRepositoryProvider } from '@/data/cr/wallet/cr_wallet_repository'
import { BillView, isOfOrder, REVIEWING } from '@/presentation/common/bill/bill_view'
import { Card } from '@/presentation/frame/card/card'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'
import { type RouteArgs, routes } from '@/presentation/routes'
import Missing from '~icons/material-symbols/receipt-long-off-outline-rounded'

import styles from './cr_bill_detail_page.module.css'

type Args = RouteArgs<'cr_bill_detail'>

const crBillDetailProvider = notifierProvider((ref, { orderId, orderType }: Args) => {
  const wallet = ref.watch(crWalletRepositoryProvider)
  return new LoadNotifier(() => wallet.getCrBillDetail(orderId, orderType ?? ''))
}, { autoDispose: true })

const crAuthorizedFeesProvider = notifierProvider((ref, { orderId }: Args) => {
  const wallet = ref.watch(crWalletRepositoryProvider)
  return new LoadNotifier(() => wallet.getAuthorizedFee(orderId))
}, { autoDispose: true })

/** One bill of a care receiver: what they paid for, how much, and what was refunded. */
export function CrBillDetailPage({ orderId, orderType }: Args) {
  const page = usePage()
  return (
    <QVScaffold title="账单详情">
      {orderId === '' ? <Notice icon={Missing}>缺少订单编号</Notice> : (
        <LoadedView of={crBillDetailProvider}>
          {(bill) => (
            <BillView
              serviceName={bill.serviceName}
              notice={bill.underReview === true && REVIEWING}
              facts={[
                ['订单编号：', bill.orderId],
                ['开始时间：', formattedYMDHMTime(bill.startTime)],
                ['结束时间：', formattedYMDHMTime(bill.endTime)],
                ['支付方式：', bill.paymentMethod],
              ]}
              lines={bill.amountDetail}
              total={bill.amount}
              totalTitle="金额合计"
              again={['再次下单', () => page.go(routes.cr_service.at())]}
              onOrder={isOfOrder(bill.serviceName, orderType) && bill.orderId !== null
                ? () => void page.push(routes.cr_order_detail.at({ orderId: String(bill.orderId) }))
                : null}
              fees={{ fees: crAuthorizedFeesProvider, noReceipts: '暂无票据' }}
            >
              {bill.refundConclusion && <Refund bill={bill} />}
            </BillView>
          )}
        </LoadedView>
      )}
    </QVScaffold>
  )
}

const money = (amount: number | null) => amount !== null && yuan(amount)

const Refund = ({ bill: { refundConclusion, refundAmount, amount, serviceFee } }: { bill: CrBillDetailResponse }) => (
  <Card title="退款详情">
    <p>{refundConclusion}</p>
    {refundAmount !== null && refundAmount > 0 && (
      <div className={styles.refund}>
        <QVHorizontalDivider className={styles.rule} />
        <Spread end={money(amount)}>订单已支付</Spread>
        <Spread end={money(serviceFee)}>服务费</Spread>
        <QVHorizontalDivider className={styles.rule} />
        <strong className={styles.back}><Spread end={money(refundAmount)}>退款金额</Spread></strong>
        <small className={styles.note}>5-10 个工作日内退回至原支付账户</small>
      </div>
    )}
  </Card>
)
