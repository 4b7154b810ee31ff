import { enumeration, type MemberOf } from './enumeration'
import { BenefitType } from './membership'

/** Everything by which services differ, except for the sections of their order forms. */
interface Service {
  readonly id: number
  readonly label: string
  /** Whether the service is booked for several days and paid by the day, instead of a single visit. */
  readonly isForDays: boolean
  /** Whether the caregiver takes the care receiver to a doctor. A clock runs, and they advance fees and write a report. */
  readonly isAccompaniment: boolean
  /** Whether the visit can be turned into an accompaniment when the care receiver needs a doctor. */
  readonly mayBecomeAccompaniment: boolean
  /** Whether the order form offers kinds of baths, where that of other services offers hours. */
  readonly isBath: boolean
  /** The unit of the price: one visit or one day. */
  readonly feeUnit: '次' | '天'
  /** The free visits of a membership that can be used for this service. */
  readonly benefit: BenefitType | null
  /** Whether the money from promotions can be used for this service. */
  readonly takesDiscount: boolean
}

export const ServiceType = enumeration({
  accompanyMedical: {
    id: 1, label: '陪诊就医', isForDays: false, isAccompaniment: true, mayBecomeAccompaniment: false, isBath: false,
    feeUnit: '次', benefit: BenefitType.checkupAccompany, takesDiscount: true,
  },
  respiteService: {
    id: 2, label: '喘息服务', isForDays: true, isAccompaniment: false, mayBecomeAccompaniment: false, isBath: false,
    feeUnit: '天', benefit: null, takesDiscount: true,
  },
  bathingAssistance: {
    id: 3, label: '洗澡助浴', isForDays: false, isAccompaniment: false, mayBecomeAccompaniment: false, isBath: true,
    feeUnit: '天', benefit: null, takesDiscount: true,
  },
  postoperativeCare: {
    id: 5, label: '术后照护', isForDays: true, isAccompaniment: false, mayBecomeAccompaniment: false, isBath: false,
    feeUnit: '天', benefit: null, takesDiscount: true,
  },
  homeVisitCheckup: {
    id: 6, label: '上门检查', isForDays: false, isAccompaniment: false, mayBecomeAccompaniment: true, isBath: false,
    feeUnit: '天', benefit: BenefitType.homeVisitCheckup, takesDiscount: false,
  },
} satisfies Record<string, Service>, (find) => ({ fromId: find('id'), fromLabel: find('label') }))
export type ServiceType = MemberOf<typeof ServiceType>

export const isForDays = (serviceId: number | null | undefined) => ServiceType.fromId(serviceId)?.isForDays ?? false

/** Where the timer of a running service stands; `code` is the server's word for it. */
export const ServiceTimingUiStatus = enumeration({
  notStarted: { code: 'pending', label: '未开始' },
  inProgress: { code: 'processing', label: '进行中' },
  overtime: { code: 'overtime', label: '已超时' },
  finished: { code: 'finish', label: '已结束' },
}, (find) => ({ fromId: find('code') }))
export type ServiceTimingUiStatus = MemberOf<typeof ServiceTimingUiStatus>
