/** What a care receiver tells of themselves. The server changes what it is sent and keeps the rest. */
export interface CrSignupInfoRequest {
  name?: string
  /** "男" or "女". */
  gender?: string
  /** Eight digits: year, month and day. */
  birthday?: string
  provinceId?: number
  /** A municipality has no city between itself and its districts. */
  cityId?: number
  districtId?: number
  addressDetail?: string
  emergencyContactName?: string
  emergencyContactPhone?: string
  /** In kilograms and centimetres, as typed. */
  weight?: string
  height?: string
  email?: string
  servingCityId?: number
  latitude?: number
  longitude?: number
}

export interface CrPromotionalCodeRequest {
  promotionalCode: string
}
