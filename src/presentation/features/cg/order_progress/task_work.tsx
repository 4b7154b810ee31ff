import { type ComponentType, type ReactNode, useState } from 'react'

import { usePage } from '@/core/navigation/page'
import { look } from '@/core/network/look'
import { UIHelpers } from '@/core/services/ui_helpers'
import { useNotifier, useWatch } from '@/core/state/react'
import { formattedYMDHMTime, stringToDate } from '@/core/utils/date_texts'
import { addDays } from '@/core/utils/date_utils'
import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { useHasCome } from '@/core/widgets/clock/use_has_come'
import { ask } from '@/core/widgets/dialogs/ask'
import type { CgOrderTask } from '@/data/cg/order_progress/cg_order_progress_records'
import { TaskCode } from '@/domain/task_code'

import { cgConsentProvider, feeIn, mayConvert } from './cg_consent_notifier'
import { type CgOrderProgress, cgOrderProgressProvider } from './cg_order_progress_notifier'
import { askForReceipts } from './fee_sheet'
import { type Clinic, ConvertSheet, HospitalUpdateSheet, nowhere } from './hospital_sheets'
import { OvertimeSheet, PAID } from './overtime_sheet'
import { reportProvider, ReportSheet } from './report_sheet'
import { SignatureSheet } from './signature_sheet'
import styles from './task_area.module.css'
import { TravelCard } from './travel_card'

export interface TaskProps {
  data: CgOrderProgress
  task: CgOrderTask
  /** Opens the sheet for fees. */
  onFee: () => void
}

interface Completion {
  /** Asked first, so that the caregiver doesn't complete the task by mistake. */
  question?: { title: string; text: string }
  /** Completes the task and sends what belongs to it, such as a signature. */
  send?: () => Promise<void>
  said?: string
}

interface WorkProps extends Omit<TaskProps, 'onFee'> {
  complete: (how?: Completion) => Promise<void>
}

/** How the caregiver completes each task: with one button that has this label, or with a component of its own. */
const works: Record<TaskCode['name'], string | ComponentType<WorkProps>> = {
  prepareEquipment: '确认信息',
  goToUserAddress: TravelCard,
  verifyUserInfo: '确认信息',
  verifyHospitalInfo: HospitalWork,
  registerAppointment: '确认信息',
  confirmItems: '确认信息',
  goToHospital: TravelCard,
  meetCustomer: '确认信息',
  hospitalAccompanyService: '完成陪诊',
  confirmBathMethod: '确认信息',
  healthConfirmation: '确认信息',
  bathService: BathWork,
  verifyServiceInfo: '确认信息',
  respiteService: CareWork,
  postOperativeCare: CareWork,
  sendUserHome: TravelCard,
  uploadHealthRecords: '确认完成',
  userSignature: SignatureWork,
  workReport: ReportWork,
  userVerificationInProgress: CheckUpWork,
  reportToFamily: '确认信息',
  checkServiceTime: ServiceTimeWork,
}

/** The buttons of a task, and the sheets that they open. */
export function TaskWork({ data, task, onFee }: TaskProps) {
  const page = usePage()
  const progress = useNotifier(cgOrderProgressProvider)
  const consent = useNotifier(cgConsentProvider)
  const { taskId, taskName } = task
  /** The visit ends with its last task. Before that, the caregiver is asked for receipts, which bring their money back. */
  const mayComplete = async () => {
    if (data.orderTaskList.at(-1)?.taskId !== taskId || !feeIn(consent.state)?.isAuthorized) return true
    const answer = await askForReceipts(page, '继续完成')
    if (answer) onFee()
    return answer === false
  }
  const complete = async ({ question, send, said = `${taskName} 已完成` }: Completion = {}) => {
    if (question && !await ask(page, { ...question, yes: '确定', no: '取消' })) return
    if (!await mayComplete()) return
    await (send ? send() : progress.completeOrderTask(taskId))
    UIHelpers.showToast(said)
  }
  const kind = TaskCode.fromCode(taskId)
  const Work = kind ? works[kind.name] : '完成任务'
  if (typeof Work !== 'string') return <Work data={data} task={task} complete={complete} />
  return <Buttons><BaseButton onPressed={() => complete()}>{Work}</BaseButton></Buttons>
}

/** The main button comes last. `note`: why the task can't be completed yet. */
const Buttons = ({ note, children }: { note?: string | false; children: ReactNode }) => (
  <>
    {note && <p className={styles.content}>{note}</p>}
    <div className={styles.actions}>{children}</div>
  </>
)

function BathWork({ complete }: WorkProps) {
  const question = { title: '洗澡完成', text: '确认完成洗澡服务？' }
  return <Buttons><BaseButton onPressed={() => complete({ question, said: '洗澡服务已完成' })}>洗澡完成</BaseButton></Buttons>
}

/** When the last day's work is over, for services booked by days. Work through the night ends on the next day. */
function lastEndOf({ serviceEndDate, dailyStartTime, dailyEndTime }: CgOrderProgress['orderDetail']): Date | null {
  const end = stringToDate(`${serviceEndDate ?? ''} ${dailyEndTime ?? ''}`.trim())
  return end && dailyStartTime && dailyEndTime && dailyEndTime <= dailyStartTime ? addDays(end, 1) : end
}

function CareWork({ data, complete }: WorkProps) {
  const end = lastEndOf(data.orderDetail)
  const isOver = useHasCome(end)
  const question = { title: '服务完成', text: '确认完成当前服务？' }
  return (
    <Buttons note={!isOver && `服务结束时间：${formattedYMDHMTime(end)}`}>
      <BaseButton enabled={isOver} onPressed={() => complete({ question, said: '服务已完成' })}>服务完成</BaseButton>
    </Buttons>
  )
}

const clinicOf = ({ hospitalName, hospitalId, subjectName }: CgOrderProgress['orderDetail']): Clinic => ({
  ...nowhere,
  hospital: hospitalName ? { hospitalName, hospitalId: hospitalId ?? 0 } : null,
  subjectName: subjectName ?? '',
})

function HospitalWork({ data, complete }: WorkProps) {
  const page = usePage()
  const progress = useNotifier(cgOrderProgressProvider)
  /** What the caregiver has written stays here while the sheet is closed. */
  const [clinic, setClinic] = useState<Clinic>()
  const update = () => void page.showSheet((sheet) => (
    <HospitalUpdateSheet
      clinic={clinic ?? clinicOf(data.orderDetail)}
      onChanged={setClinic}
      onClose={() => sheet.close()}
      onSubmit={async ({ hospitalId, hospitalName }, subjectName) => {
        await progress.hospitalUpdate(hospitalId, hospitalName, subjectName)
        setClinic(undefined)
        sheet.close()
        UIHelpers.showToast('医院信息已更新')
      }}
    />
  ), { holdsBack: 'request' })
  return (
    <Buttons>
      <BaseOutlinedButton onPressed={update}>信息更新</BaseOutlinedButton>
      <BaseButton onPressed={() => complete()}>确认信息</BaseButton>
    </Buttons>
  )
}

function ServiceTimeWork({ data: { serviceStatus, overtimeFee }, complete }: WorkProps) {
  const page = usePage()
  const progress = useNotifier(cgOrderProgressProvider)
  const readTime = async () => {
    const status = () => progress.state.data?.serviceStatus
    await look(() => progress.readServiceStatus())
    if (status()) return status()?.overtimeFee ? undefined : complete() // with a fee, the button now asks for that
    const text = '还没有读取到服务时长。继续后，将不会向用户申请超时费用。'
    if (await ask(page, { title: '无法确认超时费用', text, yes: '仍要继续', no: '返回' }) && !status()?.overtimeFee) await complete()
  }
  const askForFee = async () => {
    await progress.requestOvertimeFee()
    if (progress.state.data?.overtimeFee?.requestStatus === PAID) return
    void page.showSheet((sheet) => <OvertimeSheet onClose={() => sheet.close()} />)
  }
  // The server remembers the request, so that the care receiver doesn't pay twice.
  const isFeeDue = serviceStatus?.overtimeFee && !overtimeFee?.requestId
  return (
    <Buttons>
      {isFeeDue
        ? <BaseButton onPressed={askForFee}>提醒用户支付</BaseButton>
        : <BaseButton onPressed={serviceStatus ? () => complete() : readTime}>确认信息</BaseButton>}
    </Buttons>
  )
}

function SignatureWork({ task, complete }: WorkProps) {
  const page = usePage()
  const progress = useNotifier(cgOrderProgressProvider)
  const sign = () => void page.showSheet((sheet) => (
    <SignatureSheet
      onClose={() => sheet.close()}
      onSubmit={(signature) => complete({ send: async () => {
        await progress.signatureUpload(task.taskId, signature)
        sheet.close()
      } })}
    />
  ), { holdsBack: 'request' })
  return <Buttons><BaseButton onPressed={sign}>用户签字</BaseButton></Buttons>
}

function ReportWork({ task, complete }: WorkProps) {
  const page = usePage()
  const progress = useNotifier(cgOrderProgressProvider)
  useNotifier(reportProvider) // keeps what is written while its sheet is closed
  const write = () => void page.showSheet((sheet) => (
    <ReportSheet
      onClose={() => sheet.close()}
      onSubmit={(report) => complete({ send: async () => {
        await progress.workReportUpload(task.taskId, report)
        sheet.close()
      } })}
    />
  ), { holdsBack: 'request', heights: { start: 0.72, rests: [0.36, 0.92], isFree: true } })
  return <Buttons><BaseButton onPressed={write}>填写报告</BaseButton></Buttons>
}

/** A check-up may show that the person should see a doctor. */
function CheckUpWork({ complete }: WorkProps) {
  const page = usePage()
  const consent = useNotifier(cgConsentProvider)
  const isConversionOpen = useWatch(cgConsentProvider, mayConvert)
  const [clinic, setClinic] = useState(nowhere)
  const convert = () => void page.showSheet((sheet) => (
    <ConvertSheet
      clinic={clinic}
      onChanged={setClinic}
      onClose={() => {
        setClinic(nowhere)
        sheet.close()
      }}
    />
  ), { holdsBack: 'request', outside: false, drag: false })
  const said = '检查已完成'
  const question = { title: '确认检查已完成', text: '此操作将提醒用户您已完成指定检查任务' }
  const completeWithout = async () => {
    await look(() => consent.look())
    if (!mayConvert(consent.state)) return // answered meanwhile: a yes goes on with the accompaniment
    const text = '用户仍可能为陪诊就医付费。请先致电用户，确认不需要陪诊就医后再完成检查。'
    if (await ask(page, { title: '陪诊就医申请等待授权', text, yes: '检查完成', no: '返回' })) await complete({ said })
  }
  return (
    <Buttons note={isConversionOpen && '陪诊就医申请正在等待用户授权'}>
      <BaseOutlinedButton onPressed={convert}>陪诊就医</BaseOutlinedButton>
      <BaseButton onPressed={isConversionOpen ? completeWithout : () => complete({ question, said })}>检查完成</BaseButton>
    </Buttons>
  )
}
