import { enumeration, type MemberOf } from './enumeration'

/** The steps that the server puts on a caregiver's task list. */
export const TaskCode = enumeration({
  prepareEquipment: { id: 1, label: '准备设备或辅助材料' },
  goToUserAddress: { id: 2, label: '前往服务地址' },
  verifyUserInfo: { id: 4, label: '用户信息核实' },
  verifyHospitalInfo: { id: 5, label: '医院信息核实' },
  registerAppointment: { id: 6, label: '挂号/预约医院' },
  confirmItems: { id: 7, label: '确认所需物品' },
  goToHospital: { id: 8, label: '前往医院' },
  meetCustomer: { id: 9, label: '用户碰面' },
  hospitalAccompanyService: { id: 10, label: '医院陪诊服务进行中' },
  confirmBathMethod: { id: 11, label: '洗澡方式确认' },
  healthConfirmation: { id: 12, label: '健康确认' },
  bathService: { id: 13, label: '洗澡服务进行中' },
  verifyServiceInfo: { id: 14, label: '服务信息核实' },
  respiteService: { id: 15, label: '喘息服务进行中' },
  postOperativeCare: { id: 16, label: '术后照顾服务进行中' },
  sendUserHome: { id: 17, label: '送用户回家' },
  uploadHealthRecords: { id: 18, label: '帮助用户上传健康档案资料' },
  userSignature: { id: 19, label: '用户签字结束订单' },
  workReport: { id: 20, label: '工作报告' },
  userVerificationInProgress: { id: 21, label: '用户检查进行中' },
  reportToFamily: { id: 22, label: '家人汇报' },
  checkServiceTime: { id: 23, label: '服务计时检查' },
}, (find) => ({ fromCode: find('id') }))
export type TaskCode = MemberOf<typeof TaskCode>
