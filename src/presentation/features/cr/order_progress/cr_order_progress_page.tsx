import { useEffect, useState } from 'react'

import type { Turn } from '@/core/navigation/navigator'
import { usePage } from '@/core/navigation/page'
import { useUnasked } from '@/core/navigation/unasked'
import { UIHelpers } from '@/core/services/ui_helpers'
import { useNotifier, useWatch } from '@/core/state/react'
import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { TextLink } from '@/core/widgets/buttons/text_link'
import { LoadedView } from '@/core/widgets/notice/loaded_view'
import { ServiceTimingUiStatus, ServiceType } from '@/domain/service_type'
import { LiveMap } from '@/presentation/common/map/live_map'
import { orderNewsProvider } from '@/presentation/common/order/order_news'
import { crOrderProgressPushProvider } from '@/presentation/common/order/push_message_providers'
import { ServiceClock } from '@/presentation/common/order/service_clock'
import { useRunningOrder } from '@/presentation/common/order/use_running_order'
import { Card } from '@/presentation/frame/card/card'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'
import { type RouteArgs, routes } from '@/presentation/routes'

import { CaregiverCard } from './caregiver_card'
import { type CrOrderProgress, crOrderProgressProvider, openRequestsOf } from './cr_order_progress_notifier'
import styles from './cr_order_progress_page.module.css'
import { causeOf, type FeeRequest } from './fee_request'
import { tellEnd, tellNews } from './news_dialogs'
import { OrderCard } from './order_card'
import { RequestingFeeBS } from './requesting_fee_sheet'
import { pictureOfTrip } from './trip_picture'
import { useEndOrder } from './use_end_order'

/** A running order, for the care receiver and the family far away: the caregiver, the booked time and requests for money. */
export function CrOrderProgressPage({ orderId }: RouteArgs<'cr_order_progress'>) {
  const page = usePage()
  const progress = useNotifier(crOrderProgressProvider)
  const data = useWatch(crOrderProgressProvider, ({ data }) => data)
  const news = useNotifier(orderNewsProvider)
  const { list } = useWatch(orderNewsProvider)
  useRunningOrder(orderId, progress, crOrderProgressPushProvider)

  const { end = null, wasRunning, isJustEnded } = data ?? {}
  const requests = data ? openRequestsOf(data) : []
  const causeFor = (request: FeeRequest) => `${orderId} ${causeOf(request)}${wasRunning && end ? ' after the end' : ''}`
  const [isLeaving, setIsLeaving] = useState(false)
  const [putAside, setPutAside] = useState<readonly string[]>([])
  const hasLeft = isLeaving && requests.every((request) => putAside.includes(causeFor(request)))
  useEffect(() => {
    if (hasLeft) page.replace(routes.cr_order_complete.at({ orderId }))
  }, [hasLeft, orderId, page])

  const open = useUnasked([
    ...list.map(({ cause, message }) => ({
      as: 'news' as const,
      cause,
      open: (turn: Turn) => tellNews(page, message, turn),
      onClosed: () => news.read(cause),
    })),
    ...(end && isJustEnded ? [{
      as: 'news' as const,
      cause: `${orderId} ended`,
      open: async (turn: Turn) => {
        if (await tellEnd(page, end, turn)) setIsLeaving(true)
      },
    }] : []),
    ...requests.map((request) => ({
      as: 'request' as const,
      cause: causeFor(request),
      open: async (turn: Turn) => {
        // The sheet stays open until the person pays or refuses. It can be closed if they can't refuse: overtime has to be
        // paid, and a refusal needs a reason from the server's list. It can also be closed if the order has ended, or may
        // have ended before this page saw it running: then the server may accept no answer.
        const back = request.kind === 'overtime' || !wasRunning || end !== null || !data?.order.refuseItems?.length
        await page.showSheet(
          (sheet) => <RequestingFeeBS request={request} onClose={back ? () => sheet.close() : undefined} />,
          { ...turn, outside: false, drag: false, back },
        )
        setPutAside((causes) => [...causes, causeFor(request)])
      },
    })),
  ])
  const checkFees = async () => {
    await progress.load({ toast: true })
    const { data, state } = progress.state
    const [request] = data ? openRequestsOf(data) : []
    if (request) open(causeFor(request))
    else if (state !== 'error') UIHelpers.showToast('暂无待支付费用') // not `=== 'success'`: another reading may have begun
  }
  return (
    <QVScaffold title="订单进行中">
      <LoadedView of={crOrderProgressProvider}>{(data) => <Progress data={data} onCheckFees={checkFees} />}</LoadedView>
    </QVScaffold>
  )
}

interface Props {
  data: CrOrderProgress
  onCheckFees: () => Promise<void>
}

function Progress({ data, onCheckFees }: Props) {
  const page = usePage()
  const progress = useNotifier(crOrderProgressProvider)
  const { order, serviceStatus, end } = data
  const endOrder = useEndOrder(String(order.orderId))
  const isTimed = ServiceTimingUiStatus.fromId(serviceStatus?.statusCode) !== ServiceTimingUiStatus.notStarted
  const isAccompaniment = ServiceType.fromId(order.serviceType)?.isAccompaniment || data.isConverted
  const addVisit = () => void page.push(routes.cr_medical_record_edit.at({ orderId: order.orderId, serviceName: order.serviceName }))
  const isFeeDue = openRequestsOf(data).length > 0
  const CheckButton = isFeeDue ? BaseButton : BaseOutlinedButton
  return (
    <div className={styles.content}>
      <header>
        <h2 className={styles.service}>{order.serviceName}</h2>
        <p className={styles.status}>{end ? end.label : '进行中'}</p>
      </header>
      <CaregiverCard order={order} />
      {order.isOnTheWay && !end && (
        <Card title="照护师正在路上"><LiveMap className={styles.map} {...pictureOfTrip(data)} /></Card>
      )}
      <OrderCard order={order} />
      {(isAccompaniment || isFeeDue) && !end && (
        <div className={styles.ways}>
          <CheckButton onPressed={onCheckFees}>检查费用支付</CheckButton>
          {isAccompaniment && <BaseOutlinedButton onPressed={addVisit}>添加就诊记录</BaseOutlinedButton>}
        </div>
      )}
      {isAccompaniment && isTimed && !end && (
        <ServiceClock time={serviceStatus} onAsk={() => progress.readServiceStatus()} withNote />
      )}
      {end && <Ended data={data} onCheckFees={onCheckFees} />}
      {!end && <TextLink className={styles.end} onPressed={endOrder}>结束订单</TextLink>}
    </div>
  )
}

function Ended({ data, onCheckFees }: Props) {
  const page = usePage()
  const openDetail = () => page.replace(routes.cr_order_detail.at({ orderId: String(data.order.orderId) }))
  if (!openRequestsOf(data).length) return <Card title="订单已结束" actions={<BaseButton onPressed={openDetail}>订单详情</BaseButton>} />
  return (
    <Card
      title="订单已结束"
      actions={(
        <>
          <BaseOutlinedButton onPressed={openDetail}>订单详情</BaseOutlinedButton>
          <BaseButton onPressed={onCheckFees}>检查费用支付</BaseButton>
        </>
      )}
    />
  )
}
