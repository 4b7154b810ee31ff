import type { Wire } from '@/core/wire/record'
import type { CrSignupInfoRequest } from '@/data/cr/signup/cr_signup_records'

import { careReceiver, otherCareReceiver, relative } from './accounts'

type Sent = Wire<typeof CrSignupInfoRequest>

/** What a care receiver has told of themselves, as it was sent, and the address of their picture. */
export type CrProfile = { [Key in keyof Sent]?: NonNullable<Sent[Key]> } & { avatar?: string }

/** By uuid. */
export const crProfiles: Record<string, CrProfile> = {
  [careReceiver.uuid]: {
    name: '王淑芬',
    gender: '女',
    birthday: '19480316',
    height: '158',
    weight: '54',
    email: '',
    province_id: 320000,
    city_id: 320100,
    district_id: 320106,
    address_detail: '中山北路200号3单元501室',
    latitude: 32.067,
    longitude: 118.77,
    emergency_contact_name: '王建国',
    emergency_contact_phone: '13800000005',
    serving_city_id: 320100,
  },
  [otherCareReceiver.uuid]: {
    name: '陈国强',
    gender: '男',
    birthday: '19450822',
    height: '170',
    weight: '66',
    email: '',
    province_id: 320000,
    city_id: 320100,
    district_id: 320102,
    address_detail: '珠江路67号5单元302室',
    latitude: 32.048,
    longitude: 118.798,
    emergency_contact_name: '陈晓东',
    emergency_contact_phone: '13700000032',
    serving_city_id: 320100,
  },
  [relative.uuid]: {
    name: '王建国',
    gender: '男',
    birthday: '19740902',
    height: '174',
    weight: '71',
    email: '',
    province_id: 320000,
    city_id: 320500,
    district_id: 320508,
    address_detail: '干将东路88号2幢1204室',
    latitude: 31.308,
    longitude: 120.631,
    emergency_contact_name: '王淑芬',
    emergency_contact_phone: '13800000001',
    serving_city_id: 320100,
  },
}
