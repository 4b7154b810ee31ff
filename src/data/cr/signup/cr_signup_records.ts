import { decimal, optional, text, whole } from '@/core/wire/readers'
import { record, type Sent } from '@/core/wire/record'

/** What a care receiver tells about themselves. The server changes only the fields that are sent. */
export type CrSignupInfoRequest = Sent<typeof CrSignupInfoRequest>
export const CrSignupInfoRequest = record({
  uuid: text,
  name: optional(text),
  /** "男" or "女". */
  gender: optional(text),
  /** Eight digits: year, month and day. */
  birthday: optional(text),
  province_id: optional(whole),
  /** Absent in a municipality, which has no city between itself and its districts. */
  city_id: optional(whole),
  district_id: optional(whole),
  address_detail: optional(text),
  emergency_contact_name: optional(text),
  emergency_contact_phone: optional(text),
  /** Weight in kilograms and height in centimetres, as the person typed them. */
  weight: optional(text),
  height: optional(text),
  email: optional(text),
  serving_city_id: optional(whole),
  latitude: optional(decimal),
  longitude: optional(decimal),
})

export const CrPromotionalCodeRequest = record({ uuid: text, promotional_code: text })
