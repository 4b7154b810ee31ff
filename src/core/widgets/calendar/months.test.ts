import { expect, it } from 'vitest'

import { addMonths, daysOf, dayWithin, weekdayOf } from './months'

it.each([
  ['2026-01', -1, '2025-12'],
  ['2026-12', 1, '2027-01'],
  ['2026-03', -15, '2024-12'],
])('%s and %i months is %s', (month, months, result) => expect(addMonths(month, months)).toBe(result))

it('knows the days of a leap year and where its weeks begin', () => {
  expect([daysOf('2028-02').length, daysOf('2028-02').at(-1), weekdayOf('2028-02-29')]).toEqual([29, '2028-02-29', 2])
})

it('opens at the nearest day it has', () => {
  const opened = ['1998-05-01', '2026-05-01', '2120-05-01'].map((day) => dayWithin(day, '2000-01-01', '2100-01-01'))
  expect(opened).toEqual(['2000-01-01', '2026-05-01', '2100-01-01'])
})
