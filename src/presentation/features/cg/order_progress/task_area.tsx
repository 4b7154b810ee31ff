import { usePage } from '@/core/navigation/page'
import { UIHelpers } from '@/core/services/ui_helpers'
import { useNotifier } from '@/core/state/react'
import { formattedYMDHMTime, stringToDate } from '@/core/utils/date_texts'
import { addDays } from '@/core/utils/date_utils'
import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { TextButton } from '@/core/widgets/buttons/text_button'
import { useHasCome } from '@/core/widgets/clock/use_has_come'
import { ask } from '@/core/widgets/dialogs/ask'
import { keyed } from '@/core/widgets/keyed'
import { QVHorizontalDivider } from '@/core/widgets/qv_horizontal_divider'
import type { CgOrderTask } from '@/data/cg/order_progress/cg_order_progress_records'
import { TaskCode } from '@/domain/task_code'
import { Line } from '@/presentation/common/order/order_lines'
import { Card } from '@/presentation/frame/card/card'
import ListIcon from '~icons/material-symbols/list-alt-outline-rounded'

import { AllTasksSheet } from './all_tasks_sheet'
import { type CgOrderProgress, cgOrderProgressProvider, currentTaskOf, isTrip } from './cg_order_progress_notifier'
import { TALL } from './client_card'
import { ConvertSheet, HospitalUpdateSheet } from './hospital_sheets'
import { OvertimeSheet } from './overtime_sheet'
import { ReportSheet } from './report_sheet'
import { SignatureSheet } from './signature_sheet'
import styles from './task_area.module.css'
import { textOfTask } from './task_texts'
import { TravelCard } from './travel_card'

const twoDigits = (number: number) => String(number).padStart(2, '0')

/** The task that is due, with all that it needs. */
export function TaskArea({ data }: { data: CgOrderProgress }) {
  const page = usePage()
  const task = currentTaskOf(data)
  if (!task) return null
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
      <h2 className={styles.name}>{task.taskName}</h2>
      {task.taskDescription && <p className={styles.about}>{task.taskDescription}</p>}
      {isTrip(task.taskId) ? <TravelCard key={task.taskId} data={data} task={task} /> : <Task key={task.taskId} data={data} task={task} />}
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
function Task({ data, task }: { data: CgOrderProgress; task: CgOrderTask }) {
  const { title, content } = textOfTask(data, task.taskId)
  const { main, other, note } = useSteps(data, task)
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

/** When the work of the last day is over. What lasts through the night ends on the day after. */
function lastEndOf({ serviceEndDate, dailyStartTime, dailyEndTime }: CgOrderProgress['orderDetail']): Date | null {
  const end = stringToDate(`${serviceEndDate ?? ''} ${dailyEndTime ?? ''}`.trim())
  return end && dailyStartTime && dailyEndTime && dailyEndTime <= dailyStartTime ? addDays(end, 1) : end
}

/** What the buttons of a task say and do. */
function useSteps({ orderDetail, serviceStatus, overtimeFee }: CgOrderProgress, { taskId, taskName }: CgOrderTask): Steps {
  const page = usePage()
  const progress = useNotifier(cgOrderProgressProvider)
  const end = lastEndOf(orderDetail)
  const isOver = useHasCome(end)
  const complete = async (said = `${taskName} 已完成`) => {
    await progress.completeOrderTask(taskId)
    UIHelpers.showToast(said)
  }
  const confirm = (label: string, title: string, text: string, said: string): Step => ({
    label,
    act: async () => {
      if (await ask(page, { title, text, yes: '确定', no: '取消' })) await complete(said)
    },
  })
  switch (TaskCode.fromCode(taskId)) {
    case TaskCode.hospitalAccompanyService:
      return { main: { label: '完成陪诊', act: () => complete() } }
    case TaskCode.verifyHospitalInfo:
      return { main: { label: '确认信息', act: () => complete() }, other: { label: '信息更新', act: () => void page.showSheet((sheet) => (
        <HospitalUpdateSheet
          hospital={orderDetail.hospitalName ? { hospitalName: orderDetail.hospitalName, hospitalId: orderDetail.hospitalId ?? 0 } : null}
          subjectName={orderDetail.subjectName ?? ''}
          onClose={() => sheet.close()}
          onSubmit={async ({ hospitalId, hospitalName }, subjectName) => {
            await progress.hospitalUpdate(hospitalId, hospitalName, subjectName)
            sheet.close()
            UIHelpers.showToast('医院信息已更新')
          }}
        />
      ), { holdsBack: 'request' }) } }
    case TaskCode.checkServiceTime: {
      // The server remembers what was asked for, so that nobody pays twice.
      if (!serviceStatus?.overtimeFee || overtimeFee?.requestId) return { main: { label: '确认信息', act: () => complete() } }
      return { main: { label: '提醒用户支付', act: async () => {
        await progress.requestOvertimeFee()
        void page.showSheet((sheet) => <OvertimeSheet onClose={() => sheet.close()} />)
      } } }
    }
    case TaskCode.bathService:
      return { main: confirm('洗澡完成', '洗澡完成', '确认完成洗澡服务？', '洗澡服务已完成') }
    case TaskCode.respiteService:
    case TaskCode.postOperativeCare:
      return { main: { ...confirm('服务完成', '服务完成', '确认完成当前服务？', '服务已完成'), enabled: isOver },
        note: isOver ? '' : `服务结束时间：${formattedYMDHMTime(end)}` }
    case TaskCode.uploadHealthRecords:
      return { main: { label: '确认完成', act: () => complete() } }
    case TaskCode.userSignature:
      return { main: { label: '用户签字', act: () => void page.showSheet((sheet) => (
        <SignatureSheet
          onClose={() => sheet.close()}
          onSubmit={async (signature) => {
            await progress.signatureUpload(taskId, signature)
            sheet.close()
          }}
        />
      ), { holdsBack: 'request' }) } }
    case TaskCode.workReport:
      return { main: { label: '填写报告', act: () => void page.showSheet((sheet) => (
        <ReportSheet
          onClose={() => sheet.close()}
          onSubmit={async (report) => {
            await progress.workReportUpload(taskId, report)
            sheet.close()
          }}
        />
      ), { holdsBack: 'request', heights: { start: 0.72, rests: [0.36, 0.92], isFree: true } }) } }
    case TaskCode.userVerificationInProgress:
      return { main: confirm('检查完成', '确认检查已完成', '此操作将提醒用户您已完成指定检查任务', '检查已完成'), other: {
        label: '陪诊就医',
        act: () => void page.showSheet((sheet) => <ConvertSheet onClose={() => sheet.close()} />, { holdsBack: 'request' }),
      } }
    case null:
      return { main: { label: '完成任务', act: () => complete() } }
    default:
      return { main: { label: '确认信息', act: () => complete() } }
  }
}
