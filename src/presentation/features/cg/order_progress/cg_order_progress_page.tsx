import { useRef, useState } from 'react'

import type { Turn } from '@/core/navigation/navigator'
import { useBackQuestion, usePage } from '@/core/navigation/page'
import { useUnasked } from '@/core/navigation/unasked'
import { tellFailure } from '@/core/network/tell_failure'
import { UIHelpers } from '@/core/services/ui_helpers'
import { useNotifier, useWatch } from '@/core/state/react'
import { stringToDate } from '@/core/utils/date_texts'
import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { TextButton } from '@/core/widgets/buttons/text_button'
import { useHasCome } from '@/core/widgets/clock/use_has_come'
import { DateAndTime } from '@/core/widgets/date_and_time'
import { ask } from '@/core/widgets/dialogs/ask'
import { LoadedView } from '@/core/widgets/notice/loaded_view'
import { OrderStatus } from '@/domain/order_status'
import { OrderType } from '@/domain/order_type'
import { ServiceTimingUiStatus, ServiceType } from '@/domain/service_type'
import { TaskCode } from '@/domain/task_code'
import { showAuthorizedFees } from '@/presentation/common/order/authorized_fees_sheet'
import { callForHelp } from '@/presentation/common/order/call_for_help'
import { FeedbackSheet } from '@/presentation/common/order/feedback_sheet'
import { orderNewsProvider } from '@/presentation/common/order/order_news'
import { cgOrderProgressPushProvider } from '@/presentation/common/order/push_message_providers'
import { ServiceClock, useAskRepeatedly } from '@/presentation/common/order/service_clock'
import { useRunningOrder } from '@/presentation/common/order/use_running_order'
import { cgAuthorizedFeesProvider } from '@/presentation/features/cg/common/cg_authorized_fees'
import { Card, Head } from '@/presentation/frame/card/card'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'
import { type RouteArgs, routes } from '@/presentation/routes'
import ListIcon from '~icons/material-symbols/list-alt-outline-rounded'

import { cgConsentProvider, feeIn } from './cg_consent_notifier'
import {
  type CgOrderProgress, cgOrderProgressProvider, currentTaskOf, hasEndedEarly, isInProgress,
} from './cg_order_progress_notifier'
import styles from './cg_order_progress_page.module.css'
import { ClientCard } from './client_card'
import { askForReceipts, FeeSheet } from './fee_sheet'
import { tellNews } from './news_dialogs'
import { TaskArea } from './task_area'

/** An order may be started an hour before it is due. */
const STARTS_BEFORE_MS = 3_600_000

/** An order that a caregiver carries out, one task after the other. */
export function CgOrderProgressPage({ orderId }: RouteArgs<'cg_order_progress'>) {
  const page = usePage()
  const progress = useNotifier(cgOrderProgressProvider)
  const data = useWatch(cgOrderProgressProvider, ({ data }) => data)
  const news = useNotifier(orderNewsProvider)
  const { list } = useWatch(orderNewsProvider)
  const [feedback, setFeedback] = useState('')

  const consent = useNotifier(cgConsentProvider)
  const fee = useWatch(cgConsentProvider, feeIn)
  useRunningOrder(orderId, progress, cgOrderProgressPushProvider, consent)

  const feeNotice = useRef<Promise<unknown>>(undefined)
  /** Leaves an order that has ended early. First it asks for missing receipts, which bring the caregiver's money back. */
  const goOn = async (go: () => void) => {
    while (feeIn(consent.state)?.isAuthorized && await askForReceipts(page, '稍后上传')) await openFee()
    await feeNotice.current
    go()
  }
  const toOrders = () => goOn(() => page.go(routes.cg_order.at()))
  const finish = async () => {
    await progress.finishOrder()
    await goOn(() => page.replace(routes.cg_order_complete.at({ orderId })))
  }
  const offerEnd = async (): Promise<void> => {
    if (!await ask(page, { title: '异常反馈成功', text: '严重异常情况，可以进行订单结束操作', yes: '结束订单', no: '返回' })) return
    await finish().catch((error: unknown) => {
      tellFailure(error)
      return offerEnd() // the report has arrived, and isn't asked for again
    })
  }
  const report = () => page.showSheet((sheet) => (
    <FeedbackSheet
      text={feedback}
      onChanged={setFeedback}
      onClose={() => sheet.close()}
      onSubmit={async (text) => {
        await progress.sendOrderException(text)
        setFeedback('')
        sheet.close()
        if (progress.isReportAfterEnd) {
          await ask(page, { title: '提供反馈成功', text: '感谢您的反馈信息，我们将与您保持联系，并对此订单进行审核。', yes: '我知道了' })
          await toOrders()
        } else await offerEnd()
      }}
    />
  ), { holdsBack: 'request' })
  const leave = async () => {
    if (await ask(page, { title: '退出当前订单', text: '确定要退出当前订单吗？', yes: '确定', no: '取消' })) page.close()
  }
  useBackQuestion(data && isInProgress(data) ? leave : null)

  /** The form and the receipts share one sheet. By this `cause`, the sheet doesn't open a second time above itself. */
  const feeSheet = `${orderId} fee`
  const openFee = (turn?: Turn) => page.showSheet((sheet) => (
    <FeeSheet
      onClose={() => sheet.close()}
      onDone={() => {
        sheet.close()
        feeNotice.current = ask(page, { title: '完成费用授权', text: '垫付金额将在两个工作日内自动转入到余额', yes: '我知道了' })
      }}
    />
  ), { ...(turn ?? { cause: feeSheet }), outside: false, drag: false, back: false })

  useUnasked([
    ...(fee?.isAuthorized ? [{ as: 'request' as const, cause: feeSheet, open: openFee }] : []),
    ...list.map(({ cause, message }) => ({
      as: 'news' as const,
      cause,
      open: (turn: Turn) => tellNews(page, message, turn, { report, leave: () => void toOrders() }),
      onClosed: () => news.read(cause),
    })),
    ...(data?.isJustFinished ? [{
      as: 'news' as const,
      cause: `${orderId} finished`,
      open: async (turn: Turn) => {
        const notice = { title: '恭喜完成当前订单', text: '您已完成当前订单的所有任务。', yes: '确定' }
        if (await ask(page, notice, { ...turn, outside: false, back: false })) page.replace(routes.cg_order_complete.at({ orderId }))
      },
    }] : []),
  ])

  return (
    <QVScaffold title="进行中订单">
      <LoadedView of={cgOrderProgressProvider}>
        {(data) => (
          <div className={styles.content}>
            <ClientCard order={data.orderDetail} />
            <Steps data={data} onFee={() => void openFee()} />
            {(isInProgress(data) || hasEndedEarly(data)) && (
              <BaseOutlinedButton onPressed={() => void report()}>异常反馈</BaseOutlinedButton>
            )}
          </div>
        )}
      </LoadedView>
    </QVScaffold>
  )
}

function Steps({ data, onFee }: { data: CgOrderProgress; onFee: () => void }) {
  const page = usePage()
  const progress = useNotifier(cgOrderProgressProvider)
  const { orderDetail: { orderId, orderStatus, serviceType, convertedService }, serviceStatus } = data
  const isFeeOpen = useWatch(cgConsentProvider, (state) => feeIn(state) !== null)
  const hasClock = [serviceType, convertedService?.convertedServiceId].some((id) => ServiceType.fromId(id)?.isAccompaniment)
  const taskId = currentTaskOf(data)?.taskId
  const readTime = () => progress.readServiceStatus()
  // `ServiceClock` reads the time by itself. Without a clock, the task that shows the time needs it read here.
  useAskRepeatedly(!hasClock && !serviceStatus && taskId === TaskCode.checkServiceTime.id ? 0 : null, readTime)
  if (orderStatus === OrderStatus.accepted.id) return <StartCard data={data} />
  if (!isInProgress(data)) {
    const openDetail = () => page.replace(routes.cg_order_detail.at({ orderId: String(orderId) }))
    return (
      <>
        <Card title="订单已结束" actions={<BaseButton onPressed={openDetail}>订单详情</BaseButton>}>
          <p>{OrderStatus.fromType(orderStatus)?.displayName}</p>
        </Card>
        {isFeeOpen && (
          <Card title="费用授权" actions={<BaseButton onPressed={onFee}>继续</BaseButton>}>
            <p className={styles.hint}>完成付款票据上传后，才可以收到垫付金额</p>
          </Card>
        )}
      </>
    )
  }
  const isOver = serviceStatus?.statusCode === ServiceTimingUiStatus.finished.code
  return (
    <>
      <TaskArea data={data} onFee={onFee} />
      {taskId === TaskCode.userVerificationInProgress.id && <CallForHelp />}
      {hasClock && mayEnterFees(data) && <FeeCard onFee={onFee} />}
      {hasClock && !isOver && (
        <ServiceClock
          time={serviceStatus && { ...serviceStatus, hours: serviceStatus.serviceDurationHour }}
          onAsk={readTime}
        />
      )}
    </>
  )
}

/** Fees are possible from the first task on that may cost something. The check-up, despite its high id, isn't one. */
function mayEnterFees({ orderTaskList }: CgOrderProgress): boolean {
  const current = currentTaskOf({ orderTaskList })
  return orderTaskList.slice(0, current && orderTaskList.indexOf(current) + 1).some(({ taskId }) =>
    taskId >= TaskCode.registerAppointment.id && taskId !== TaskCode.userVerificationInProgress.id)
}

/** Costs that the caregiver pays on the way to the doctor, and gets back. */
function FeeCard({ onFee }: { onFee: () => void }) {
  const page = usePage()
  const openAuthorized = () => void showAuthorizedFees(page, { fees: cgAuthorizedFeesProvider })
  return (
    <Card className={styles.fee} actions={<BaseButton onPressed={onFee}>费用录入</BaseButton>}>
      <Head title="费用授权"><TextButton onPressed={openAuthorized}><ListIcon aria-hidden />已授权</TextButton></Head>
      <p className={styles.hint}>您可以帮助用户支付费用并申请费用授权，您的支付费用将由晴禾康居返还</p>
    </Card>
  )
}

/** For emergencies during a check-up at home. The phone dials first, then the platform is told. */
function CallForHelp() {
  const page = usePage()
  const progress = useNotifier(cgOrderProgressProvider)
  const call = async () => {
    const question = { title: '确认紧急呼叫120', text: '此操作将拨出紧急电话120，请再次确定。', yes: '确定', no: '返回' }
    if (!await ask(page, question)) return
    await callForHelp()
    await progress.emergencyCall(TaskCode.userVerificationInProgress.id)
  }
  return <BaseButton onPressed={call}>紧急呼叫120</BaseButton>
}

/** The order is taken and waits to be started. */
function StartCard({ data: { orderDetail } }: { data: CgOrderProgress }) {
  const progress = useNotifier(cgOrderProgressProvider)
  const start = stringToDate(orderDetail.orderScheduleStartTime)
  const mayStart = useHasCome(start && new Date(start.getTime() - STARTS_BEFORE_MS))
  const isInstant = orderDetail.orderTypeId !== OrderType.appointment.id // an urgent one is for now, too
  const begin = async () => {
    await progress.startOrder()
    UIHelpers.showToast('已开始服务')
  }
  return (
    <Card
      title={isInstant ? '即时订单，请立即开始' : '预约订单开始时间'}
      actions={<BaseButton wide enabled={mayStart} onPressed={begin}>开始订单</BaseButton>}
    >
      {!isInstant && <p className={styles.start}><DateAndTime of={start} /></p>}
      <p className={styles.hint}>
        {isInstant
          ? '超出一定时间不开始订单将视为放弃订单，并伴随惩罚'
          : '请在开始时间之前开始订单，超过一定时限不开始订单将视为放弃订单，并伴随惩罚'}
      </p>
      {!mayStart && <p className={styles.hint}>预约订单将在开始时间一小时之前开放</p>}
    </Card>
  )
}
