import { list, nullable, optional, text, whole, withDefault } from '@/core/wire/readers'
import { type Read, record, type Sent } from '@/core/wire/record'

/** A visit to a doctor, with what lists show of it. */
export type MedicalHistory = Read<typeof MedicalHistory>
export const MedicalHistory = record({ id: optional(whole), title: optional(text), date: optional(text) })

export type CrMyHealthResponse = Read<typeof CrMyHealthResponse>
export const CrMyHealthResponse = record({
  risk_analysis: optional(text),
  medical_history: withDefault(list(MedicalHistory), []),
})

export const CrMedicalHistoryResponse = record({ list: withDefault(list(MedicalHistory), []) })

/** A picture in the record of a visit to a doctor. */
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
  /** When the record is saved, the server gets this text back unchanged, unless the person has chosen another day. */
  date: optional(text),
  content: optional(text),
  materials: withDefault(list(Material), []),
  related_order: optional(record({ id: optional(whole), order_date: optional(text) })),
})

/** Id "0" makes a new record. `materials` are added to the pictures that the record has. */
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

/** Without a `material_id`, the server deletes the whole record. */
export const CrDeleteMaterialRequest = record({ uuid: text, id: text, material_id: nullable(text) })

/** The addresses of the uploaded pictures. A server that has put them into a record may leave them out. */
export const CrMedicalDetailUploadImageResponse = record({ images: withDefault(list(text), []) })
