import { enumeration, type MemberOf } from './enumeration'

export const ServiceType = enumeration({
  accompanyMedical: { id: 1, label: '陪诊就医' },
  respiteService: { id: 2, label: '喘息服务' },
  bathingAssistance: { id: 3, label: '洗澡助浴' },
  postoperativeCare: { id: 5, label: '术后照护' },
  homeVisitCheckup: { id: 6, label: '上门检查' },
}, (find) => ({ fromId: find('id') }))
export type ServiceType = MemberOf<typeof ServiceType>

/** A service that is booked for days, and paid by the day, in place of a single visit. */
export const isForDays = (serviceId: number | null | undefined) =>
  serviceId === ServiceType.respiteService.id || serviceId === ServiceType.postoperativeCare.id

/** Where the timer of a running service stands; `code` is the server's word for it. */
export const ServiceTimingUiStatus = enumeration({
  notStarted: { code: 'pending', label: '未开始' },
  inProgress: { code: 'processing', label: '进行中' },
  overtime: { code: 'overtime', label: '已超时' },
  finished: { code: 'finish', label: '已结束' },
}, (find) => ({ fromId: find('code') }))
export type ServiceTimingUiStatus = MemberOf<typeof ServiceTimingUiStatus>
