import { expect, it } from 'vitest'

import { TimeFilter } from '@/domain/time_filter'

import { daysOf } from './history_records'

it.each([
  [TimeFilter.last7Days, '20240224'],
  [TimeFilter.last30Days, '20240201'],
  [TimeFilter.lastYear, '20230303'],
])('%o reaches back over the end of months and leap years', (time, start) => {
  // At this time, the first of March has begun in China.
  expect(daysOf({ serviceType: 0, time }, new Date('2024-02-29T17:00:00Z'))).toEqual({ start, end: '20240301' })
})
