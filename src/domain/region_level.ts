import { enumeration, type MemberOf } from './enumeration'

/** The levels of the region tree; the server sends the label. */
export const RegionLevel = enumeration({
  country: { label: '国家' },
  province: { label: '省' },
  city: { label: '市' },
  district: { label: '区' },
})
export type RegionLevel = MemberOf<typeof RegionLevel>
