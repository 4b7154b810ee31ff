import { useEffect } from 'react'

import { usePage, useSeenAgain } from '@/core/navigation/page'
import { useListen, useNotifier, useWatch } from '@/core/state/react'
import { stringToDate } from '@/core/utils/date_texts'
import { isWithinOrAfter } from '@/core/utils/date_utils'
import { yuan } from '@/core/utils/money'
import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { LoadedView } from '@/core/widgets/notice/loaded_view'
import { OrderStatus } from '@/domain/order_status'
import { OrderHead } from '@/presentation/common/order/order_head'
import { orderInProgressProvider } from '@/presentation/common/order/order_in_progress_provider'
import { effectOf } from '@/presentation/common/order/push_effects'
import { cgOrderDetailPushProvider } from '@/presentation/common/order/push_message_providers'
import { CgOrderSections } from '@/presentation/features/cg/common/cg_order_sections'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'
import { type RouteArgs, routes } from '@/presentation/routes'

import { type CgOrderDetail, cgOrderDetailProvider } from './cg_order_detail_notifier'
import styles from './cg_order_detail_page.module.css'

/** From this time before an appointment on, the page urges the caregiver to start it. The start itself opens later. */
const OPENS_BEFORE_MINUTES = 120

/** An order that the caregiver has taken, with the button for the next step. */
export function CgOrderDetailPage({ orderId }: RouteArgs<'cg_order_detail'>) {
  const page = usePage()
  const isOrder = Number(orderId) > 0
  useEffect(() => {
    if (!isOrder) page.close()
  }, [isOrder, page])
  return isOrder && <Detail orderId={orderId} />
}

function Detail({ orderId }: { orderId: string }) {
  const page = usePage()
  const detail = useNotifier(cgOrderDetailProvider)
  const running = useNotifier(orderInProgressProvider)
  const order = useWatch(cgOrderDetailProvider, ({ data }) => data)
  useSeenAgain(() => detail.load())
  useListen(cgOrderDetailPushProvider, (message) => {
    if (message === null || String(message.orderId) !== orderId || effectOf(message) !== 'end') return
    running.endOrder(message.orderId)
    void page.load(() => detail.load())
  })
  return (
    <QVScaffold title="订单详情" foot={order && goesOn(order) && <NextStep order={order} />}>
      <LoadedView of={cgOrderDetailProvider}>
        {(order) => (
          <>
            <OrderHead
              service={order.serviceName}
              status={order.orderStatus}
              statusName={order.orderStatusName}
              end={order.price !== null && <strong className={styles.price}>{yuan(order.price)}</strong>}
            />
            <CgOrderSections order={order} />
          </>
        )}
      </LoadedView>
    </QVScaffold>
  )
}

const withNextStep: readonly (OrderStatus | null)[] = [OrderStatus.accepted, OrderStatus.inProgress, OrderStatus.completed]
const goesOn = ({ orderStatus }: CgOrderDetail) => withNextStep.includes(OrderStatus.fromType(orderStatus))

function NextStep({ order: { orderId, orderStatus, orderScheduleStartTime, isFeeOpen } }: { order: CgOrderDetail }) {
  const page = usePage()
  const order = { orderId: String(orderId) }
  const openProgress = () => void page.push(routes.cg_order_progress.at(order))
  if (orderStatus === OrderStatus.completed.id) {
    const openBill = () => void page.push(routes.cg_bill_detail.at({ ...order, orderType: 'service_order' }))
    if (!isFeeOpen) return <BaseButton wide onPressed={openBill}>查看账单</BaseButton>
    return (
      <div className={styles.ways}>
        <BaseButton wide onPressed={openProgress}>继续费用授权</BaseButton>
        <BaseOutlinedButton wide onPressed={openBill}>查看账单</BaseOutlinedButton>
      </div>
    )
  }
  const isTaken = orderStatus === OrderStatus.accepted.id
  const start = stringToDate(orderScheduleStartTime)
  const isDue = !start || isWithinOrAfter(start, OPENS_BEFORE_MINUTES)
  return (
    <>
      <BaseButton wide onPressed={openProgress}>回到订单</BaseButton>
      {isTaken && (
        <p className={styles.hint}>
          {isDue ? '请及时开始订单，超出时限将视为放弃订单并伴随惩罚' : '预约订单将在开始时间一小时之前开放'}
        </p>
      )}
    </>
  )
}
