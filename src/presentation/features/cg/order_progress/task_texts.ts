import { formattedServiceStatusYMDHM, formattedYMDTime } from '@/core/utils/date_texts'
import { toMoneyString } from '@/core/utils/money'
import { BathType, RegistrationType } from '@/domain/order_options'
import { TaskCode } from '@/domain/task_code'

import type { CgOrderProgress } from './cg_order_progress_notifier'

const checkList = `走失检查
1. 老人是否在家中或在外活动
2. 如不在家，需要询问社区和邻里，掌握老人信息
3. 如老人确认失踪，需要联系紧急联系人
健康情况辅助检查
1. 老人是否健康，查看内容：
   a. 能听清对话
   b. 头脑清醒能对话
   c. 老人没有明显新增外伤、疾病
2. 如老人出现以下问题，需要及时联系家人
   a. 老人听不清、胡言乱语
   b. 老人出现新伤或新增疾病
   c. 老人自述不舒服的情况和原因记录
   d. 老人已死亡`

interface TaskText {
  title?: string
  content?: string
}

function overtime({ serviceStatus: status }: CgOrderProgress): string {
  if (!status) return '暂未读取到服务时长，正在重新读取…'
  const fee = (amount: number | null) => toMoneyString(amount ?? 0, { decimals: 0, withSymbol: true })
  return [
    `服务时长：${status.serviceDurationHour ?? 0}小时`,
    `开始时间：${formattedServiceStatusYMDHM(status.serviceStartTime)}`,
    `预计结束时间：${formattedServiceStatusYMDHM(status.serviceScheduleEndTime)}`,
    `实际结束时间：${formattedServiceStatusYMDHM(status.serviceEndTime)}`,
    `实际服务时长：${status.serviceActualDurationMinute ?? 0}分钟`,
    `超时时长：${status.overtimeDurationMinute ?? 0}分钟`,
    `超时费用：${fee(status.overtimeFee)}`,
    `夜间服务费用：${fee(status.nightServiceFee)}`,
  ].join('\n')
}

const hospital = ({ orderDetail: order }: CgOrderProgress): TaskText => ({ title: '医院信息', content: [
  `挂号 : ${RegistrationType.fromId(order.registrationType)?.label ?? ''}`,
  `医院 : ${order.hospitalName ?? ''}`,
  `科室 : ${order.subjectName ?? ''}`,
].join('\n') })

/** `null` where the task's own name says it all. */
const texts: Record<TaskCode['name'], ((data: CgOrderProgress) => TaskText) | null> = {
  prepareEquipment: ({ orderDetail }) => ({ title: '订单辅助服务信息', content: orderDetail.ancillaries?.join('\n') }),
  goToUserAddress: null,
  verifyUserInfo: ({ orderDetail: order }) => ({
    title: order.crProfileName,
    content: `性别 : ${order.crProfileGender}\n生日 : ${formattedYMDTime(order.crProfileBirthday)}\n手机号码 : ${order.crProfilePhoneNumber}`,
  }),
  verifyHospitalInfo: hospital,
  registerAppointment: hospital,
  confirmItems: null,
  goToHospital: null,
  meetCustomer: null,
  hospitalAccompanyService: null,
  confirmBathMethod: ({ orderDetail }) => ({ title: '洗澡类别', content: BathType.fromId(orderDetail.bathType)?.label }),
  healthConfirmation: null,
  bathService: null,
  verifyServiceInfo: null,
  respiteService: null,
  postOperativeCare: null,
  sendUserHome: null,
  uploadHealthRecords: null,
  userSignature: null,
  workReport: null,
  userVerificationInProgress: () => ({ title: '检查以下事项:', content: checkList }),
  reportToFamily: null,
  checkServiceTime: (data) => ({ title: '超时信息', content: overtime(data) }),
}

/** What a caregiver has to know for a task. */
export function textOfTask(data: CgOrderProgress, taskId: number): TaskText {
  const task = TaskCode.fromCode(taskId)
  return (task && texts[task.name]?.(data)) ?? {}
}
