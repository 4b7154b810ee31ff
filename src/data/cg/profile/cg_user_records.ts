import { decimal, flag, list, optional, text, whole } from '@/core/wire/readers'
import { type Read, record } from '@/core/wire/record'

/** The part of a caregiver's profile that the top of a tab shows. */
export type CgMineResponse = Read<typeof CgMineResponse>
export const CgMineResponse = record({
  name: optional(text),
  signature: optional(text),
  avatar: optional(text),
  /** The `level` of a `CgLevel`. */
  cg_level: optional(whole),
  star: optional(decimal),
})

/** The caregiver's personal data. Numbers arrive as texts. */
const User = record({
  name: optional(text),
  phone: optional(text),
  /** "男" or "女". */
  gender: optional(text),
  email: optional(text),
  birthday: optional(text),
  height_cm: optional(text),
  weight_kg: optional(text),
  city_name: optional(text),
  district_name: optional(text),
  province_name: optional(text),
  detail_address: optional(text),
  emergency_contact_name: optional(text),
  emergency_contact_phone: optional(text),
})

const Information = record({
  avatar_image_url: optional(text),
  has_medical_related_degree: optional(flag),
  degree_detail: optional(text),
  has_eldery_care_experience_age55: optional(flag),
  has_patient_care_experience: optional(flag),
  understand_hospital_procedure: optional(flag),
  dialect_speaks: optional(text),
  capable_speak_mandarin: optional(flag),
  willing_handle_patient_waste: optional(flag),
  willing_help_patient_bath: optional(flag),
  capable_lift_heavy_90kg: optional(flag),
})

/** A caregiver's profile. */
export type CgUserInfoResponse = Read<typeof CgUserInfoResponse>
export const CgUserInfoResponse = record({
  user: optional(User),
  information: optional(Information),
  /** The names of cities and services, not their ids. */
  preferred_cities: optional(list(text)),
  preferred_services: optional(list(text)),
})

/** One level that a caregiver can reach, and how far they have come. */
export type MyLevel = Read<typeof MyLevel>
export const MyLevel = record({
  /** The id of a `CgLevelStatus`. */
  status: optional(whole),
  title: optional(text),
  /** 1 to 3, and 4 for experts. */
  level_id: optional(whole),
})
export const CgMyLevelResponse = record({ list: optional(list(MyLevel)) })

/** The id of a `CgQualificationStatus`. */
export const CgQualificationResponse = record({ status: optional(whole) })
