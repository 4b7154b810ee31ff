import { usePage } from '@/core/navigation/page'
import { useListen, useNotifier } from '@/core/state/react'
import { formattedYMDHMTime } from '@/core/utils/date_texts'
import { BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import type { CgOrderInfo } from '@/data/cg/order/cg_my_order_records'
import { cgOrderRepositoryProvider } from '@/data/cg/order/cg_order_repository'
import { OrderStatus } from '@/domain/order_status'
import { HistoryCard } from '@/presentation/common/history/history_card'
import { HistoryPage } from '@/presentation/common/history/history_page'
import { historyProvider, servicesProvider } from '@/presentation/common/history/history_provider'
import { cgOrderDetailPushProvider } from '@/presentation/common/order/push_message_providers'
import { routes } from '@/presentation/routes'

const cgMyOrderProvider =
  historyProvider(cgOrderRepositoryProvider, (orders, page, filter) => orders.getMyOrders(page, filter), ({ orderId }) => orderId)

const cgServicesProvider = servicesProvider(cgOrderRepositoryProvider)

/** The orders that a caregiver has ever taken. */
export function CgMyOrderPage() {
  const page = usePage()
  const list = useNotifier(cgMyOrderProvider)
  useListen(cgOrderDetailPushProvider, () => void page.load(() => list.reread()))
  return (
    <HistoryPage
      title="我的订单"
      timeTitle="服务时间"
      empty="暂无订单"
      list={cgMyOrderProvider}
      services={cgServicesProvider}
    >
      {(order) => <Order order={order} />}
    </HistoryPage>
  )
}

function Order({ order }: { order: CgOrderInfo }) {
  const page = usePage()
  const orderId = String(order.orderId)
  const openBill = () => void page.push(routes.cg_bill_detail.at({ orderId, orderType: 'service_order' }))
  return (
    <HistoryCard
      title={order.serviceName}
      status={order.orderStatus}
      highlighted={[OrderStatus.accepted, OrderStatus.inProgress]}
      facts={[
        ['下单时间: ', formattedYMDHMTime(order.orderTime)],
        ['服务地址: ', order.crProfileAddress],
        ['服务时长: ', order.serviceDuration],
        ['服务对象: ', order.crProfileName],
        ['服务评价: ', order.serviceComment],
      ]}
      ways={order.orderStatus === OrderStatus.completed.id && <BaseOutlinedButton onPressed={openBill}>账单</BaseOutlinedButton>}
      onShowMore={() => void page.push(routes.cg_order_detail.at({ orderId }))}
    />
  )
}
