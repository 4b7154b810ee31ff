import { useEffect } from 'react'

import { usePage, useSeenAgain } from '@/core/navigation/page'
import { settledOnce } from '@/core/network/settled'
import { UIHelpers } from '@/core/services/ui_helpers'
import { useListen, useNotifier, useWatch } from '@/core/state/react'
import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { ask } from '@/core/widgets/dialogs/ask'
import { LoadedView } from '@/core/widgets/notice/loaded_view'
import type { CrOrderDetailResponse } from '@/data/cr/order/cr_order_detail_records'
import { crOrderRepositoryProvider } from '@/data/cr/order/cr_order_repository'
import { OrderStatus } from '@/domain/order_status'
import { ServiceType } from '@/domain/service_type'
import { OrderHead } from '@/presentation/common/order/order_head'
import { orderInProgressProvider } from '@/presentation/common/order/order_in_progress_provider'
import { effectOf } from '@/presentation/common/order/push_effects'
import { crOrderDetailPushProvider } from '@/presentation/common/order/push_message_providers'
import { withPageLocked } from '@/presentation/common/payment/use_pay'
import { useKnownStatus, useRememberStatus } from '@/presentation/features/cr/common/known_status'
import { readOrderNow } from '@/presentation/features/cr/common/read_order_now'
import { usePayLater } from '@/presentation/features/cr/common/use_pay_later'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'
import { type RouteArgs, routes } from '@/presentation/routes'

import { crOpenFeeProvider, crOrderDetailProvider } from './cr_order_detail_notifier'
import styles from './cr_order_detail_page.module.css'
import { CrOrderSections } from './cr_order_sections'

const { pendingAcceptance, accepted, inProgress, completed, cancelled, pendingPayment } = OrderStatus

const hints = new Map([[pendingAcceptance.id, '等待照护师接单中'], [pendingPayment.id, '请点击下方的立即支付']])

/** One of the care receiver's orders, and what can still be done about it. */
export function CrOrderDetailPage({ orderId }: RouteArgs<'cr_order_detail'>) {
  const page = usePage()
  const detail = useNotifier(crOrderDetailProvider)
  const running = useNotifier(orderInProgressProvider)
  const read = useWatch(crOrderDetailProvider, ({ data }) => data)
  const isFeeOpen = useFeeOpen(read)
  const known = useKnownStatus(Number(orderId), read?.orderStatus)
  const order = read && known ? { ...read, orderStatus: known.id } : read
  useSeenAgain(() => detail.load())
  useListen(crOrderDetailPushProvider, (message) => {
    if (message === null || String(message.orderId) !== orderId) return
    if (effectOf(message) === 'end') running.endOrder(message.orderId)
    void page.load(() => detail.load())
  })
  return (
    <QVScaffold title="订单详情" foot={order && (isFeeOpen || hasNextStep(order)) && <NextStep {...{ order, isFeeOpen }} />}>
      <LoadedView of={crOrderDetailProvider}>
        {() => order && (
          <>
            <OrderHead service={order.serviceName} status={order.orderStatus} hint={hints.get(order.orderStatus)} />
            <CrOrderSections order={order} />
          </>
        )}
      </LoadedView>
    </QVScaffold>
  )
}

/** Whether the care receiver still has to answer a request for money. The page shows the order before this is known. */
function useFeeOpen(order: CrOrderDetailResponse | null): boolean {
  const page = usePage()
  const fees = useNotifier(crOpenFeeProvider)
  const isOpen = useWatch(crOpenFeeProvider, ({ data }) => data === true)
  const isRead = useWatch(crOrderDetailProvider, ({ state }) => state === 'success') // requests come and go, the order stays
  useEffect(() => {
    if (isRead && order?.orderStatus === completed.id) void page.load(() => fees.load())
  }, [isRead, order, page, fees])
  return isOpen
}

const hasReport = ({ orderStatus, serviceType, visitRecordId }: CrOrderDetailResponse) =>
  orderStatus === completed.id && ServiceType.fromId(serviceType)?.isAccompaniment && visitRecordId !== null

const open: readonly (OrderStatus | null)[] = [pendingAcceptance, accepted, inProgress, pendingPayment]
const hasNextStep = (order: CrOrderDetailResponse) => open.includes(OrderStatus.fromType(order.orderStatus)) || hasReport(order)

function NextStep({ order, isFeeOpen }: { order: CrOrderDetailResponse; isFeeOpen: boolean }) {
  const page = usePage()
  const remember = useRememberStatus()
  const detail = useNotifier(crOrderDetailProvider)
  const orders = useWatch(crOrderRepositoryProvider)
  const payLater = usePayLater()
  const { orderId, orderStatus, visitRecordId } = order
  const openProgress = () => void page.push(routes.cr_order_progress.at({ orderId: String(orderId) }))
  const openReport = () => void page.push(routes.cr_medical_record.at({ recordId: visitRecordId ?? 0 }))
  // Reads the order again even after a failure: another phone may have changed it, or only the answer got lost.
  const afterwards = async (work: () => Promise<unknown>) => {
    try {
      await work()
    } finally {
      void page.load(() => detail.load())
    }
  }
  const cancel = async () => {
    const question = { title: '取消订单', text: '此操作将取消当前订单，且无法恢复，请谨慎操作', yes: '确定取消', no: '取消', upright: true }
    if (!await ask(page, question, { outside: false })) return
    await afterwards(() => withPageLocked(async () => {
      const { orderStatus: now } = await readOrderNow(orders, orderId)
      if (now !== cancelled.id) { // otherwise an earlier try has worked, or another phone has cancelled
        // The person agreed to cancel the order as the page showed it. If it was paid or accepted meanwhile, it stays.
        if (now !== orderStatus) return UIHelpers.showInfo('订单状态已更新，未取消订单')
        await settledOnce(() => orders.cancelOrder(orderId), async () => (await orders.getOrderDetail(orderId)).orderStatus === cancelled.id)
      }
      remember(orderId, cancelled)
      UIHelpers.showToast('订单已取消')
    }))
  }
  switch (OrderStatus.fromType(orderStatus)) {
    case inProgress:
      return <BaseButton wide onPressed={openProgress}>回到订单</BaseButton>
    case pendingPayment:
      return (
        <div className={styles.ways}>
          <BaseButton wide onPressed={() => afterwards(() => payLater(orderId))}>立即支付</BaseButton>
          <BaseOutlinedButton wide onPressed={cancel}>取消订单</BaseOutlinedButton>
        </div>
      )
    case completed:
      return (
        <div className={styles.ways}>
          {isFeeOpen && <BaseButton wide onPressed={openProgress}>检查费用支付</BaseButton>}
          {hasReport(order) && <BaseOutlinedButton wide onPressed={openReport}>陪诊报告</BaseOutlinedButton>}
        </div>
      )
    default:
      return <BaseOutlinedButton wide onPressed={cancel}>取消订单</BaseOutlinedButton>
  }
}
