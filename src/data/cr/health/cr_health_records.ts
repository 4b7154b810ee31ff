import { list, nullable, optional, text, whole, withDefault } from '@/core/wire/readers'
import { type Read, record, type Sent } from '@/core/wire/record'

/** A visit to a doctor, in a list. */
export type MedicalHistory = Read<typeof MedicalHistory>
export const MedicalHistory = record({ id: optional(whole), title: optional(text), date: optional(text) })

export type CrMyHealthResponse = Read<typeof CrMyHealthResponse>
export const CrMyHealthResponse = record({
  risk_analysis: optional(text),
  medical_history: withDefault(list(MedicalHistory), []),
})

export const CrMedicalHistoryResponse = record({ list: withDefault(list(MedicalHistory), []) })

/** A picture that belongs to a visit. */
export type Material = Read<typeof Material>
const Material = record({
  id: optional(whole),
  name: optional(text),
  thumbnail: optional(text),
  url: optional(text),
})

export type CrMedicalHistoryDetailResponse = Read<typeof CrMedicalHistoryDetailResponse>
export const CrMedicalHistoryDetailResponse = record({
  id: optional(whole),
  title: optional(text),
  /** Goes back as it came unless another day is chosen. */
  date: optional(text),
  content: optional(text),
  materials: withDefault(list(Material), []),
  related_order: optional(record({ id: optional(whole), order_date: optional(text) })),
})

/** Id "0" makes a new one. `materials` are added to those that it has. */
export type CrMedicalHistoryDetailRequest = Sent<typeof CrMedicalHistoryDetailRequest>
export const CrMedicalHistoryDetailRequest = record({
  uuid: text,
  id: text,
  title: text,
  date: text,
  content: text,
  materials: optional(list(text)),
  order_id: optional(text),
})

/** Without a `material_id` the whole record goes. */
export const CrDeleteMaterialRequest = record({ uuid: text, id: text, material_id: nullable(text) })

/** A server that has put the photos into a record may leave out their addresses. */
export const CrMedicalDetailUploadImageResponse = record({ images: withDefault(list(text), []) })
