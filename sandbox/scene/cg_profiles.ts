import type { Wire } from '@/core/wire/record'
import type {
  CgSignupBaseInfoRequest, CgSignupContactInfoRequest, CgSignupExperienceInfoRequest, CgSignupPreferencesInfoRequest,
  CgSignupQuestionInfoRequest,
} from '@/data/cg/signup/cg_signup_records'

import { caregiver, newCaregiver } from './accounts'

interface Photo {
  name: string
  size: number
}

/** What a caregiver has told of themselves, as it was sent, and the address of their picture. */
export interface CgProfile extends Partial<
  & Wire<typeof CgSignupBaseInfoRequest>
  & Wire<typeof CgSignupContactInfoRequest>
  & Wire<typeof CgSignupExperienceInfoRequest>
  & Wire<typeof CgSignupQuestionInfoRequest>
  & Wire<typeof CgSignupPreferencesInfoRequest>
> {
  avatar?: string
  id_images?: Record<'front' | 'back', Photo>
  company_code?: string
  /** Photos that prove the caregiver's qualification, by the kind of document. The office has yet to check them. */
  documents?: Record<string, Photo[]>
}

/** By uuid. */
export const cgProfiles: Record<string, CgProfile> = {
  [caregiver.uuid]: {
    name: '李晓梅',
    avatar: '/pictures/caregiver.svg',
    gender: '女',
    birthday: '19850307',
    height_cm: 162,
    weight_kg: 56,
    id_card_number: '32010619850307002X',
    id_images: { front: { name: '1700000000001.jpg', size: 84_200 }, back: { name: '1700000000002.jpg', size: 79_100 } },
    email: 'lixiaomei@example.com',
    province_id: 320000,
    city_id: 320100,
    district_id: 320105,
    address_detail: '江东中路88号2单元302室',
    emergency_contact_name: '李国平',
    emergency_contact_phone: '13700000041',
    has_medical_related_degree: true,
    degree_detail: '江苏护理职业学院 护理专业 2006年毕业',
    has_eldery_care_experience_age55: true,
    has_patient_care_experience: true,
    understand_hospital_procedure: true,
    willing_handle_patient_waste: true,
    willing_help_patient_bath: true,
    capable_lift_heavy_90kg: false,
    capable_speak_mandarin: true,
    dialect_speaks: '南京话、扬州话',
    serving_city_ids: [320100],
    service_ids: [1, 3],
  },
  [newCaregiver.uuid]: { name: '赵敏', gender: '女', birthday: '19920514', height_cm: 165, weight_kg: 58 },
}
