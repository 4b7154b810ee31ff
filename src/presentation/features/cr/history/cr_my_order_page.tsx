import { usePage } from '@/core/navigation/page'
import { useListen, useNotifier } from '@/core/state/react'
import { formattedYMDHMTime } from '@/core/utils/date_texts'
import { BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import type { MyOrderItem } from '@/data/cr/order/cr_my_order_records'
import { crOrderRepositoryProvider } from '@/data/cr/order/cr_order_repository'
import { OrderStatus } from '@/domain/order_status'
import { HistoryCard } from '@/presentation/common/history/history_card'
import { HistoryPage } from '@/presentation/common/history/history_page'
import { historyProvider, servicesProvider } from '@/presentation/common/history/history_provider'
import { crOrderDetailPushProvider } from '@/presentation/common/order/push_message_providers'
import { useKnownStatus } from '@/presentation/features/cr/common/known_status'
import { usePayLater } from '@/presentation/features/cr/common/use_pay_later'
import { routes } from '@/presentation/routes'

const crMyOrderProvider =
  historyProvider(crOrderRepositoryProvider, (orders, page, filter) => orders.getMyOrders(page, filter), ({ orderId }) => orderId)

const crServicesProvider = servicesProvider(crOrderRepositoryProvider)

/** Everything that a care receiver has ever booked. */
export function CrMyOrderPage() {
  const page = usePage()
  const list = useNotifier(crMyOrderProvider)
  useListen(crOrderDetailPushProvider, () => void page.load(() => list.reread()))
  return (
    <HistoryPage
      title="我的订单"
      timeTitle="服务时间"
      empty="暂无订单"
      firstEntryButton={['下单', () => page.go(routes.cr_service.at())]}
      list={crMyOrderProvider}
      services={crServicesProvider}
    >
      {(order) => <Order order={order} />}
    </HistoryPage>
  )
}

function Order({ order }: { order: MyOrderItem }) {
  const page = usePage()
  const list = useNotifier(crMyOrderProvider)
  const payLater = usePayLater()
  const orderId = String(order.orderId)
  const status = useKnownStatus(order.orderId, order.orderStatus)?.id ?? order.orderStatus
  const pay = async () => {
    await payLater(order.orderId)
    void page.load(() => list.reread())
  }
  return (
    <HistoryCard
      title={order.serviceName}
      status={status}
      statusName={order.orderStatusName}
      highlighted={[OrderStatus.pendingAcceptance, OrderStatus.accepted, OrderStatus.inProgress]}
      facts={[
        ['下单时间: ', formattedYMDHMTime(order.createdAt)],
        ['服务对象: ', order.crName],
        ['服务地址: ', order.crAddress],
      ]}
      ways={(
        <>
          {status === OrderStatus.pendingPayment.id && <BaseOutlinedButton onPressed={pay}>立即付款</BaseOutlinedButton>}
          {status === OrderStatus.inProgress.id && (
            <BaseOutlinedButton onPressed={() => void page.push(routes.cr_order_progress.at({ orderId }))}>回到订单</BaseOutlinedButton>
          )}
        </>
      )}
      onShowMore={() => void page.push(routes.cr_order_detail.at({ orderId }))}
    />
  )
}
