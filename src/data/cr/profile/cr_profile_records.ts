import { optional, text, whole } from '@/core/wire/readers'
import { type Read, record } from '@/core/wire/record'

/** The care receiver's personal data. Numbers and ids arrive as texts. */
const User = record({
  name: optional(text),
  phone: optional(text),
  /** "男" or "女". */
  gender: optional(text),
  email: optional(text),
  /** Eight digits, or year, month and day with dashes between them. */
  birthday: optional(text),
  height_cm: optional(text),
  weight_kg: optional(text),
  city_id: optional(text),
  city_name: optional(text),
  detail_address: optional(text),
  emergency_contact_name: optional(text),
  emergency_contact_phone: optional(text),
  register_status: optional(text),
  created_at: optional(text),
  updated_at: optional(text),
  completeness_score: optional(whole),
})

const Information = record({ avatar_image_url: optional(text), self_description: optional(text) })

export type CrUserInfoResponse = Read<typeof CrUserInfoResponse>
export const CrUserInfoResponse = record({ user: optional(User), information: optional(Information) })
