import type { Wire } from '@/core/wire/record'
import type { CrOrderSubmitRequest } from '@/data/cr/order/cr_order_form_records'
import { TransportationHomeType } from '@/domain/order_options'
import { ServiceType } from '@/domain/service_type'
import { TaskCode } from '@/domain/task_code'

/** What happens while a caregiver carries an order out. */
export interface Visit {
  /** Ids of `TaskCode`, in order. */
  tasks: number[]
  /** How many of them are done. */
  done: number
  /** Every time that the caregiver set out; the last one ends when a task is completed. */
  trips: { type_id: number; task_id: number; latitude?: number; longitude?: number; ended: boolean }[]
  /** When the booked time began to run, and until when it runs. */
  clock?: { from: string; until: string; ended?: string }
  signature?: string
  report?: Record<string, string | null | undefined>
  exceptions: { by: 'cr' | 'cg'; type: number; text: string }[]
  called_120_at?: string
}

const {
  goToUserAddress, verifyUserInfo, verifyHospitalInfo, goToHospital, hospitalAccompanyService, checkServiceTime, sendUserHome,
  userSignature, workReport, verifyServiceInfo, respiteService, confirmBathMethod, healthConfirmation, bathService,
  postOperativeCare, userVerificationInProgress, reportToFamily, meetCustomer,
} = TaskCode

const arrival = [goToUserAddress, verifyUserInfo]
const farewell = [userSignature, workReport]
const atDoctor = [verifyHospitalInfo, goToHospital, hospitalAccompanyService, checkServiceTime, sendUserHome, ...farewell]

/** The tasks at the doctor's and after it. A check-up that has become an accompaniment goes on with them. */
export const accompaniment = atDoctor.map(({ id }) => id)

/** The tasks when caregiver and care receiver meet at the hospital, without the ways from and to the home. */
const accompanimentThere = [
  goToHospital, meetCustomer, verifyUserInfo, verifyHospitalInfo, hospitalAccompanyService, checkServiceTime, ...farewell,
].map(({ id }) => id)

const tasks: Record<ServiceType['name'], readonly TaskCode[]> = {
  accompanyMedical: [...arrival, ...atDoctor],
  respiteService: [...arrival, verifyServiceInfo, respiteService, ...farewell],
  bathingAssistance: [...arrival, confirmBathMethod, healthConfirmation, bathService, ...farewell],
  postoperativeCare: [...arrival, verifyServiceInfo, postOperativeCare, ...farewell],
  homeVisitCheckup: [...arrival, userVerificationInProgress, reportToFamily, workReport],
}

export function tasksOf({ service_id, transportation_home_type_id }: Wire<typeof CrOrderSubmitRequest>): number[] {
  if (transportation_home_type_id === TransportationHomeType.hospital.id) return accompanimentThere
  return tasks[ServiceType.fromId(service_id)?.name ?? 'accompanyMedical'].map(({ id }) => id)
}

/** Why a care receiver may refuse what a caregiver asks for. */
export const refusals = [
  { id: 1, title: '价格过高', note: '费用高于预期' },
  { id: 2, title: '未经同意', note: '事先没有与我沟通' },
  { id: 3, title: '其他原因', note: '请照护师与我联系' },
]

/** What an hour beyond the booked time costs. */
export const OVERTIME_PER_HOUR = 80
