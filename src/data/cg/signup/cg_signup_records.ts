import { flag, list, optional, text, whole } from '@/core/wire/readers'
import { record, type Sent } from '@/core/wire/record'

// What a caregiver tells about themselves, in parts. The server changes only the fields that are sent.

export type CgSignupBaseInfoRequest = Sent<typeof CgSignupBaseInfoRequest>
export const CgSignupBaseInfoRequest = record({
  uuid: text,
  name: optional(text),
  /** "男" or "女". */
  gender: text,
  /** Eight digits: year, month and day. */
  birthday: text,
  height_cm: optional(whole),
  weight_kg: optional(whole),
  id_card_number: optional(text),
})

export type CgSignupContactInfoRequest = Sent<typeof CgSignupContactInfoRequest>
export const CgSignupContactInfoRequest = record({
  uuid: text,
  email: optional(text),
  province_id: optional(whole),
  /** Absent in a municipality, which has no city between itself and its districts. */
  city_id: optional(whole),
  district_id: optional(whole),
  address_detail: optional(text),
  emergency_contact_name: optional(text),
  emergency_contact_phone: optional(text),
})

export type CgSignupExperienceInfoRequest = Sent<typeof CgSignupExperienceInfoRequest>
export const CgSignupExperienceInfoRequest = record({
  uuid: text,
  has_medical_related_degree: flag,
  degree_detail: optional(text),
  has_eldery_care_experience_age55: flag,
  has_patient_care_experience: flag,
  understand_hospital_procedure: flag,
})

export type CgSignupQuestionInfoRequest = Sent<typeof CgSignupQuestionInfoRequest>
export const CgSignupQuestionInfoRequest = record({
  uuid: text,
  willing_handle_patient_waste: flag,
  willing_help_patient_bath: flag,
  capable_lift_heavy_90kg: flag,
  capable_speak_mandarin: flag,
  dialect_speaks: optional(text),
})

export type CgSignupPreferencesInfoRequest = Sent<typeof CgSignupPreferencesInfoRequest>
export const CgSignupPreferencesInfoRequest = record({
  uuid: text,
  serving_city_ids: list(whole),
  service_ids: list(whole),
})

export const CgSignupIdImageResponse = record({ message: optional(text), register_status: optional(flag) })

/** `company_code` is the code of a partner company. */
export const CgGroupBindRequest = record({ uuid: text, company_code: text })
export const CgBindCompanyCodeResponse = record({ company_code: optional(text) })
