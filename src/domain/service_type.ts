import { enumeration, type MemberOf } from './enumeration'
import { BenefitType } from './membership'

/** Everything by which services differ, beside what their order form asks for. */
interface Service {
  readonly id: number
  readonly label: string
  /** Booked for days, and paid by the day, in place of a single visit. */
  readonly isForDays: boolean
  /** The way to a doctor and back: a clock runs, the caregiver lays out fees, and writes a report. */
  readonly isAccompaniment: boolean
  /** A visit that turns into an accompaniment when a doctor is needed. */
  readonly mayBecomeAccompaniment: boolean
  /** Offers kinds of a bath where others offer hours. */
  readonly isBath: boolean
  /** What its fees are counted in. */
  readonly feeUnit: '次' | '天'
  /** Visits of a membership that are taken for it. */
  readonly benefit: BenefitType | null
  /** Whether the promotion balance pays for it too. */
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
