import { describe, expect, it } from 'vitest'

import { formatDate } from '@/core/utils/date_utils'

import {
  chooseHour, chooseNear, type DateTimePickerStyle, offeredDays, offeredHours, offeredMinutes,
} from './date_time_choices'

const at = (text: string) => new Date(`${text.replace(' ', 'T')}:00+08:00`)
const range = (min: string, max = '2026-03-20 10:00', style: DateTimePickerStyle = 'DATE_TIME') =>
  ({ style, minDateTime: at(min), maxDateTime: at(max) })

describe('what the wheels offer', () => {
  it('ends with the last day on which the time of the minimum is not past the maximum', () => {
    const days = (max: string) => offeredDays(range('2026-02-27 14:30', max)).map((day) => formatDate(day, 'MM-dd'))
    expect(days('2026-03-02 14:30')).toEqual(['02-27', '02-28', '03-01', '03-02'])
    expect(days('2026-03-02 14:29')).toEqual(['02-27', '02-28', '03-01'])
    expect(days('2026-02-27 15:00')).toEqual(['02-27'])
  })

  it.each<[string, string, DateTimePickerStyle, string, number[], number[]]>([
    ['nothing before the minimum on its day', '2026-03-01 14:01', 'DATE_TIME', '2026-03-01 14:01', [14, 23], [5, 55]],
    ['the whole hour from a full hour on', '2026-03-01 14:00', 'DATE_TIME', '2026-03-01 14:00', [14, 23], [0, 55]],
    ['a last step late in the hour', '2026-03-01 14:57', 'DATE_TIME', '2026-03-01 14:57', [14, 23], [55, 55]],
    ['everything on a later day', '2026-03-01 14:57', 'DATE_TIME', '2026-03-02 14:57', [0, 23], [0, 55]],
    ['everything for a time without a day', '2026-03-01 14:57', 'TIME_ONLY', '2026-03-01 14:57', [0, 23], [0, 55]],
  ])('%s', (_, min, style, day, hours, minutes) => {
    const limits = range(min, undefined, style)
    const offered = offeredHours(limits, at(day))
    const steps = offeredMinutes(limits, { day: at(day), hour: 14 })
    expect([offered[0], offered.at(-1)]).toEqual(hours)
    expect([steps[0], steps.at(-1)]).toEqual(minutes)
  })
})

describe('what is chosen', () => {
  const text = ({ day, hour, minute }: ReturnType<typeof chooseNear>) => `${formatDate(day, 'MM-dd')} ${hour}:${minute}`

  it.each([
    ['the nearest step', '2026-03-05 09:33', '03-05 9:35'],
    ['the first step when the nearest is in the next hour', '2026-03-05 09:58', '03-05 9:0'],
    ['the minimum for an earlier moment', '2026-02-01 08:00', '03-01 14:30'],
    ['the maximum for a later one', '2027-01-01 08:00', '03-20 15:0'],
  ])('%s', (_, wanted, expected) => {
    expect(text(chooseNear(range('2026-03-01 14:27', '2026-03-20 15:00'), at(wanted)))).toBe(expected)
  })

  it('is the first day when the day of the wanted moment is not offered', () => {
    expect(text(chooseNear(range('2026-03-01 14:30', '2026-03-20 10:00'), at('2026-03-20 09:00')))).toBe('03-01 14:30')
  })

  it('begins anew after another day or hour', () => {
    const limits = range('2026-03-01 14:27')
    expect(text(chooseHour(limits, at('2026-03-02 14:27')))).toBe('03-02 0:0')
    expect(text(chooseHour(limits, at('2026-03-01 14:27')))).toBe('03-01 14:30')
    expect(text(chooseHour(limits, at('2026-03-01 14:27'), 15))).toBe('03-01 15:0')
  })
})
