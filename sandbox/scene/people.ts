import { careReceiver, otherCareReceiver, relative } from './accounts'

/** A person for whom services are booked. */
export interface Person {
  /** `family` came through the family list, `added` was typed in. */
  kind: 'family' | 'added'
  full_name: string
  /** What this person is to the one who books: "本人" for themself. */
  relationships?: string
  is_default?: boolean
  phone?: string
  gender?: string
  birthday?: string
  weight_kg?: number
  province_id?: number
  city_id?: number
  district_id?: number
  address_detail?: string
  latitude?: number
  longitude?: number
  emergency_contact_name?: string
  emergency_contact_phone?: string
  /** Family: whether they may see the health records of the one who books, and whether that one wants to see theirs. */
  share_my_record?: boolean
  share_family_member_record?: boolean
}

/** By the uuid of the account that books, then by the person's id, which is unique among all accounts. */
export type People = Record<string, Record<string, Person>>

export const people: People = {
  [careReceiver.uuid]: {
    1: {
      kind: 'family', full_name: '王淑芬', relationships: '本人', is_default: true,
      phone: '13800000001', gender: '女', birthday: '19480316', weight_kg: 54,
      province_id: 320000, city_id: 320100, district_id: 320106, address_detail: '中山北路200号3单元501室',
      latitude: 32.067, longitude: 118.77,
      emergency_contact_name: '王建国', emergency_contact_phone: '13800000005',
    },
    2: {
      kind: 'family', full_name: '王建国', relationships: '儿子',
      phone: '13800000005', gender: '男', birthday: '19740902', weight_kg: 71,
      province_id: 320000, city_id: 320500, district_id: 320508, address_detail: '干将东路88号2幢1204室',
      latitude: 31.308, longitude: 120.631, share_my_record: false, share_family_member_record: true,
    },
    3: {
      kind: 'added', full_name: '李秀兰', relationships: '邻居',
      gender: '女', birthday: '19510607', weight_kg: 60,
      province_id: 320000, city_id: 320100, district_id: 320104, address_detail: '中华路156号1单元302室',
      latitude: 32.02, longitude: 118.782,
      emergency_contact_name: '李明', emergency_contact_phone: '13700000023',
    },
  },
  [otherCareReceiver.uuid]: {
    4: {
      kind: 'family', full_name: '陈国强', relationships: '本人', is_default: true,
      phone: '13800000003', gender: '男', birthday: '19450822', weight_kg: 66,
      province_id: 320000, city_id: 320100, district_id: 320102, address_detail: '珠江路67号5单元302室',
      latitude: 32.048, longitude: 118.798,
    },
    5: {
      kind: 'family', full_name: '周美兰', relationships: '妻子',
      phone: '13700000031', gender: '女', birthday: '19470105', weight_kg: 52,
      province_id: 320000, city_id: 320100, district_id: 320102, address_detail: '珠江路67号5单元302室',
      latitude: 32.048, longitude: 118.798,
    },
  },
  [relative.uuid]: {
    6: {
      kind: 'family', full_name: '王建国', relationships: '本人', is_default: true,
      phone: '13800000005', gender: '男', birthday: '19740902', weight_kg: 71,
      province_id: 320000, city_id: 320500, district_id: 320508, address_detail: '干将东路88号2幢1204室',
      latitude: 31.308, longitude: 120.631,
    },
    7: {
      kind: 'family', full_name: '王淑芬', relationships: '母亲',
      phone: '13800000001', gender: '女', birthday: '19480316', weight_kg: 54,
      province_id: 320000, city_id: 320100, district_id: 320106, address_detail: '中山北路200号3单元501室',
      latitude: 32.067, longitude: 118.77, share_my_record: true, share_family_member_record: true,
    },
  },
}
