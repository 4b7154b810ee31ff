import { enumeration, type MemberOf } from './enumeration'

/** How far back a list goes, today included; `days` is 0 for everything. */
export const TimeFilter = enumeration({
  last7Days: { label: '近7天', days: 7 },
  last30Days: { label: '近30天', days: 30 },
  lastYear: { label: '近一年', days: 365 },
  all: { label: '全部', days: 0 },
})
export type TimeFilter = MemberOf<typeof TimeFilter>
