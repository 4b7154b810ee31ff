import { ServiceType } from '@/domain/service_type'

import { Refusal } from '../endpoint'
import type { MedicalRecord } from '../scene/medical_records'
import type { Order } from '../scene/orders'
import type { Store } from '../space'
import { sharesRecords } from './family'

/** With their ids, the latest visit first. */
export const recordsOf = ({ medicalRecords }: Store, uuid: string) => Object.entries(medicalRecords)
  .filter(([, record]) => record.uuid === uuid)
  .map(([id, record]) => ({ id: Number(id), record }))
  .toSorted((one, other) => other.record.date.localeCompare(one.record.date))

/** For its owner, and for the family members to whom the owner shows their records. */
export function readableRecordAt(store: Store, id: number | string, uuid: string): MedicalRecord {
  const record = store.medicalRecords[id]
  return record && sharesRecords(store, record.uuid, uuid) ? record : recordAt(store, id, uuid)
}

/** Only for its owner. */
export function recordAt({ medicalRecords }: Store, id: number | string, uuid: string): MedicalRecord {
  const record = medicalRecords[id]
  if (record?.uuid !== uuid) throw new Refusal('就诊记录不存在')
  return record
}

export function addRecord({ medicalRecords }: Store, record: MedicalRecord): void {
  medicalRecords[Math.max(300, ...Object.keys(medicalRecords).map(Number)) + 1] = record
}

/** After an accompaniment, the caregiver's report becomes a health record of the care receiver. */
export function recordVisit(store: Store, id: number | string, order: Order): void {
  const { cr, form, visit, ended_at = '' } = order
  const report = Object.values(visit?.report ?? {}).filter((text) => text)
  if (!ServiceType.fromId(form.service_id)?.isAccompaniment || !report.length) return
  addRecord(store, {
    uuid: cr, title: form.subject_name || ServiceType.accompanyMedical.label, date: ended_at.slice(0, 10).replaceAll('-', ''),
    content: report.join('\n'), materials: [], order_id: Number(id),
  })
}

export const recordOfOrder = (store: Store, uuid: string, orderId: number) =>
  recordsOf(store, uuid).find(({ record }) => record.order_id === orderId)?.id
