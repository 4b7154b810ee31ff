import { useState } from 'react'

import { usePage } from '@/core/navigation/page'
import { LONG_MS, look } from '@/core/network/look'
import { UIHelpers } from '@/core/services/ui_helpers'
import { useNotifier, useWatch } from '@/core/state/react'
import { formattedYMDHMTime, stringToDate } from '@/core/utils/date_texts'
import { addDays } from '@/core/utils/date_utils'
import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { TextButton } from '@/core/widgets/buttons/text_button'
import { useHasCome } from '@/core/widgets/clock/use_has_come'
import { ask } from '@/core/widgets/dialogs/ask'
import { keyed } from '@/core/widgets/keyed'
import { QVHorizontalDivider } from '@/core/widgets/qv_horizontal_divider'
import { useComesIntoView } from '@/core/widgets/use_comes_into_view'
import type { CgOrderTask } from '@/data/cg/order_progress/cg_order_progress_records'
import { TaskCode } from '@/domain/task_code'
import { Line } from '@/presentation/common/order/order_lines'
import { Card } from '@/presentation/frame/card/card'
import ListIcon from '~icons/material-symbols/list-alt-outline-rounded'

import { AllTasksSheet } from './all_tasks_sheet'
import { cgConsentProvider, feeIn, mayConvert } from './cg_consent_notifier'
import { type CgOrderProgress, cgOrderProgressProvider, currentTaskOf, isTrip } from './cg_order_progress_notifier'
import { TALL } from './client_card'
import { askForReceipts } from './fee_sheet'
import { type Clinic, ConvertSheet, HospitalUpdateSheet, nowhere } from './hospital_sheets'
import { OvertimeSheet, PAID } from './overtime_sheet'
import { reportProvider, ReportSheet } from './report_sheet'
import { SignatureSheet } from './signature_sheet'
import styles from './task_area.module.css'
import { textOfTask } from './task_texts'
import { TravelCard } from './travel_card'

const twoDigits = (number: number) => String(number).padStart(2, '0')

interface Props {
  data: CgOrderProgress
  /** Opens what is to be done about a fee. */
  onFee: () => void
}

/** The task that is due, with all that it needs. */
export function TaskArea({ data, onFee }: Props) {
  const page = usePage()
  const progress = useNotifier(cgOrderProgressProvider)
  const state = useWatch(cgOrderProgressProvider, ({ state }) => state)
  const task = currentTaskOf(data)
  const name = useComesIntoView(task?.taskId)
  if (!task) {
    if (state === 'loading' || data.isJustFinished) return <Card><p>加载任务中...</p></Card>
    // After a failure, the page itself has a way to try again.
    const again = state === 'success' && <BaseButton onPressed={() => progress.load({ isDrawn: true })}>重新加载</BaseButton>
    return <Card actions={again}><p>没有读取到任务</p></Card>
  }
  const openAll = () => void page.showSheet((sheet) =>
    <AllTasksSheet tasks={data.orderTaskList} current={task} onClose={() => sheet.close()} />, { heights: TALL })
  return (
    <Card>
      <div className={styles.head}>
        <span className={styles.label}>任务卡</span>
        <span className={styles.count}>{twoDigits(task.taskRanking)}/{twoDigits(data.orderTaskList.length)}</span>
        <TextButton className={styles.all} onPressed={openAll}><ListIcon aria-hidden />所有任务</TextButton>
      </div>
      <QVHorizontalDivider isDashed className={styles.line} />
      <h2 ref={name} className={styles.name}>{task.taskName}</h2>
      {task.taskDescription && <p className={styles.about}>{task.taskDescription}</p>}
      {isTrip(task.taskId)
        ? <TravelCard key={task.taskId} data={data} task={task} />
        : <Task key={task.taskId} data={data} task={task} onFee={onFee} />}
    </Card>
  )
}

interface Step {
  label: string
  act: () => unknown
  enabled?: boolean
}

interface Steps {
  main: Step
  other?: Step
  /** Why nothing can be done yet. */
  note?: string
}

/** A task that is done on the spot. */
function Task({ data, task, onFee }: Props & { task: CgOrderTask }) {
  const { title, content } = textOfTask(data, task.taskId)
  const { main, other, note } = useSteps(data, task, onFee)
  return (
    <>
      {title && <h3 className={styles.title}>{title}</h3>}
      {content && <Content text={content} />}
      {note && <p className={styles.content}>{note}</p>}
      <div className={styles.actions}>
        {other && <BaseOutlinedButton onPressed={other.act}>{other.label}</BaseOutlinedButton>}
        <BaseButton enabled={main.enabled} onPressed={main.act}>{main.label}</BaseButton>
      </div>
    </>
  )
}

/** Facts such as "医院 : 鼓楼医院", or points to go through. */
const Content = ({ text }: { text: string }) => (
  <div className={styles.content}>
    {keyed(text.split('\n'), (line) => line).map(([key, line]) => {
      const [, label, value] = /^(.+?(?: : |：))(.+)$/.exec(line) ?? []
      return value ? <Line key={key} label={label}>{value}</Line> : <p key={key} className={styles.point}>{line}</p>
    })}
  </div>
)

/** When the work of the last day is over, for what is booked for days. What lasts through the night ends on the day after. */
function lastEndOf({ serviceEndDate, dailyStartTime, dailyEndTime }: CgOrderProgress['orderDetail']): Date | null {
  const end = stringToDate(`${serviceEndDate ?? ''} ${dailyEndTime ?? ''}`.trim())
  return end && dailyStartTime && dailyEndTime && dailyEndTime <= dailyStartTime ? addDays(end, 1) : end
}

const clinicOf = ({ hospitalName, hospitalId, subjectName }: CgOrderProgress['orderDetail']): Clinic => ({
  ...nowhere,
  hospital: hospitalName ? { hospitalName, hospitalId: hospitalId ?? 0 } : null,
  subjectName: subjectName ?? '',
})

/** What the buttons of a task say and do. */
function useSteps(
  { orderDetail, orderTaskList, serviceStatus, overtimeFee }: CgOrderProgress, { taskId, taskName }: CgOrderTask, onFee: () => void,
): Steps {
  const page = usePage()
  const progress = useNotifier(cgOrderProgressProvider)
  const consent = useNotifier(cgConsentProvider)
  const isConversionOpen = useWatch(cgConsentProvider, mayConvert)
  useNotifier(reportProvider) // keeps what is written while its sheet is closed
  const end = lastEndOf(orderDetail)
  const isOver = useHasCome(end)
  /** Stays as it was written, also when its sheet closes in between. */
  const [clinic, setClinic] = useState<Clinic>()
  /** Only their receipts bring fees back, and with the last task the visit ends. */
  const mayComplete = async () => {
    if (orderTaskList.at(-1)?.taskId !== taskId || !feeIn(consent.state)?.isAuthorized) return true
    const answer = await askForReceipts(page, '继续完成')
    if (answer) onFee()
    return answer === false
  }
  const complete = async (said = `${taskName} 已完成`) => {
    if (!await mayComplete()) return
    await progress.completeOrderTask(taskId)
    UIHelpers.showToast(said)
  }
  const confirm = (label: string, title: string, text: string, said: string): Step => ({
    label,
    act: async () => {
      if (await ask(page, { title, text, yes: '确定', no: '取消' })) await complete(said)
    },
  })
  switch (TaskCode.fromCode(taskId)?.name) {
    case 'hospitalAccompanyService':
      return { main: { label: '完成陪诊', act: () => complete() } }
    case 'verifyHospitalInfo':
      return { main: { label: '确认信息', act: () => complete() }, other: { label: '信息更新', act: () => void page.showSheet((sheet) => (
        <HospitalUpdateSheet
          clinic={clinic ?? clinicOf(orderDetail)}
          onChanged={setClinic}
          onClose={() => sheet.close()}
          onSubmit={async ({ hospitalId, hospitalName }, subjectName) => {
            await progress.hospitalUpdate(hospitalId, hospitalName, subjectName)
            setClinic(undefined)
            sheet.close()
            UIHelpers.showToast('医院信息已更新')
          }}
        />
      ), { holdsBack: 'request' }) } }
    case 'checkServiceTime': {
      if (!serviceStatus) return { main: { label: '确认信息', act: async () => {
        const status = () => progress.state.data?.serviceStatus
        await look(() => progress.readServiceStatus(), LONG_MS)
        if (status()) return status()?.overtimeFee ? undefined : complete() // with a fee, the button now asks for that
        const text = '还没有读取到服务时长。继续后，将不会向用户申请超时费用。'
        if (await ask(page, { title: '无法确认超时费用', text, yes: '仍要继续', no: '返回' }) && !status()?.overtimeFee) await complete()
      } } }
      // The server remembers what was asked for, so that nobody pays twice.
      if (!serviceStatus?.overtimeFee || overtimeFee?.requestId) return { main: { label: '确认信息', act: () => complete() } }
      return { main: { label: '提醒用户支付', act: async () => {
        await progress.requestOvertimeFee()
        if (progress.state.data?.overtimeFee?.requestStatus === PAID) return
        void page.showSheet((sheet) => <OvertimeSheet onClose={() => sheet.close()} />)
      } } }
    }
    case 'bathService':
      return { main: confirm('洗澡完成', '洗澡完成', '确认完成洗澡服务？', '洗澡服务已完成') }
    case 'respiteService':
    case 'postOperativeCare':
      return { main: { ...confirm('服务完成', '服务完成', '确认完成当前服务？', '服务已完成'), enabled: isOver },
        note: isOver ? '' : `服务结束时间：${formattedYMDHMTime(end)}` }
    case 'uploadHealthRecords':
      return { main: { label: '确认完成', act: () => complete() } }
    case 'userSignature':
      return { main: { label: '用户签字', act: () => void page.showSheet((sheet) => (
        <SignatureSheet
          onClose={() => sheet.close()}
          onSubmit={async (signature) => {
            if (!await mayComplete()) return
            await progress.signatureUpload(taskId, signature)
            sheet.close()
            UIHelpers.showToast(`${taskName} 已完成`)
          }}
        />
      ), { holdsBack: 'request' }) } }
    case 'workReport':
      return { main: { label: '填写报告', act: () => void page.showSheet((sheet) => (
        <ReportSheet
          onClose={() => sheet.close()}
          onSubmit={async (report) => {
            if (!await mayComplete()) return
            await progress.workReportUpload(taskId, report)
            sheet.close()
            UIHelpers.showToast(`${taskName} 已完成`)
          }}
        />
      ), { holdsBack: 'request', heights: { start: 0.72, rests: [0.36, 0.92], isFree: true } }) } }
    case 'userVerificationInProgress':
      return {
        main: isConversionOpen ? { label: '检查完成', act: async () => {
          await look(() => consent.look(), LONG_MS)
          if (!mayConvert(consent.state)) return // answered meanwhile: a yes goes on with the accompaniment
          const text = '用户仍可能为陪诊就医付费。请先致电用户，确认不需要陪诊就医后再完成检查。'
          if (await ask(page, { title: '陪诊就医申请等待授权', text, yes: '检查完成', no: '返回' })) await complete('检查已完成')
        } } : confirm('检查完成', '确认检查已完成', '此操作将提醒用户您已完成指定检查任务', '检查已完成'),
        other: {
          label: '陪诊就医',
          act: () => void page.showSheet((sheet) => (
            <ConvertSheet
              clinic={clinic ?? nowhere}
              onChanged={setClinic}
              onClose={() => {
                setClinic(undefined)
                sheet.close()
              }}
            />
          ), { holdsBack: 'request', outside: false, drag: false }),
        },
        note: isConversionOpen ? '陪诊就医申请正在等待用户授权' : undefined,
      }
    case undefined:
      return { main: { label: '完成任务', act: () => complete() } }
    // No default: work of a new kind asks for its button here.
    case 'prepareEquipment':
    case 'goToUserAddress':
    case 'goToHospital':
    case 'sendUserHome':
    case 'verifyUserInfo':
    case 'registerAppointment':
    case 'confirmItems':
    case 'meetCustomer':
    case 'confirmBathMethod':
    case 'healthConfirmation':
    case 'verifyServiceInfo':
    case 'reportToFamily':
      return { main: { label: '确认信息', act: () => complete() } }
  }
}
