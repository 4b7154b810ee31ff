import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'

import {
  formattedHHMMSS, formattedServiceStatusYMDHM, formattedTime, formattedYMDTime, stringToDate, toServerTime,
} from './date_texts'
import * as DateUtils from './date_utils'
import * as TimeUtils from './time_utils'

beforeEach(() => vi.useFakeTimers({ now: new Date('2024-03-01T09:30+08:00') }))
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllEnvs()
})

it.each<[string | null, string | null]>([
  ['2024-05-06', '2024-05-06T00:00'],
  [' 2024-05-06 07:08 ', '2024-05-06T07:08'],
  ['2024-05-06T07:08:09.123456', '2024-05-06T07:08:09.123'],
  ['2024-05-06T07:08:09z', '2024-05-06T15:08:09'],
  ['2024-05-06 07:08:09+0800', '2024-05-06T07:08:09'],
  ['2024-05-06 07:08:09.5+00', '2024-05-06T15:08:09.500'],
  ['20240506', '2024-05-06T00:00'],
  ['202405060708', '2024-05-06T07:08'],
  ['20240506070809', '2024-05-06T07:08:09'],
  ['20240229', '2024-02-29T00:00'],
  ['20230229', null],
  ['2024-02-31T10:00', null],
  ['2024-13-01', null],
  ['2024-05-06 25:00', null],
  ['2024050607', null],
  ['2024/05/06', null],
  ['', null],
  [null, null],
])('reads the server text %s', (text, inChina) => {
  expect(stringToDate(text)).toEqual(inChina && new Date(`${inChina}+08:00`))
})

it('writes dates by pattern, and nothing or "--" for what it cannot read', () => {
  expect(formattedTime('20240506070809', 'MM月dd日 E HH:mm:ss')).toBe('05月06日 周一 07:08:09')
  expect([formattedYMDTime('2024-02-30'), formattedYMDTime(new Date(Number.NaN)), formattedServiceStatusYMDHM(null)])
    .toEqual(['', '', '--'])
  expect([(3 * 3600 + 5 * 60 + 9.9) * 1000, -360_000_000].map(formattedHHMMSS)).toEqual(['03:05:09', '100:00:00'])
})

describe('DateUtils', () => {
  it('compares two dates or two times, never one with the other', () => {
    expect(DateUtils.compare('2024-05-06', '2024-05-07')).toBeLessThan(0)
    expect(DateUtils.compare('2024-05-06 10:01', '2024-05-06 10:00')).toBeGreaterThan(0)
    expect(() => DateUtils.compare('2024-05-06', '2024-05-06 10:00')).toThrow('Cannot compare different formats')
    expect(() => DateUtils.compare('2024-05-06 10:00:30', '2024-05-06 10:00')).toThrow()
    expect(() => DateUtils.compare('2024-02-31', '2024-03-02')).toThrow()
    expect(() => DateUtils.compare('10:00', '10:00')).toThrow('Unsupported date format')
  })

  it.each(['Asia/Shanghai', 'Europe/Berlin', 'America/Santiago'])('means China also in %s', (zone) => {
    vi.stubEnv('TZ', zone)
    expect(DateUtils.isPhoneElsewhere()).toBe(zone !== 'Asia/Shanghai')
    expect(toServerTime(new Date())).toBe('2024-03-01T09:30:00.000')
    expect(formattedTime('2024-03-01 01:00', 'MM/dd E HH:mm')).toBe('03/01 周五 01:00')
    expect(TimeUtils.isWithinOneHourOrAfter('2024-03-01 10:00:00')).toBe(true)
    expect(TimeUtils.isWithinOneHourOrAfter('2024-03-01 11:00:00')).toBe(false)
  })

  it('counts days', () => {
    expect(DateUtils.calculateDateDays('2024-02-28', '2024-03-01')).toBe(3)
    expect(DateUtils.calculateDateDays('2024-04-01', '2024-03-30')).toBe(3)
    expect(DateUtils.calculateDateTimeDays('2024-05-06 10:00', '2024-05-06 10:00')).toBe(1)
    expect(DateUtils.calculateDateTimeDays('2024-10-26 12:00', '2024-10-27 12:00')).toBe(1)
    expect(DateUtils.calculateDateTimeDays('2024-10-26 12:00', '2024-10-27 12:01')).toBe(2)
  })

  it('tells whether a start is near, and lets an unreadable one pass', () => {
    const near = ['09:30', '09:31', '11:30', '11:31', 'soon'].map((time) => [undefined, 120].map((timeGapMinutes) =>
      DateUtils.currentDateTimeIsWithinOrAfter(`2024-03-01 ${time}`, 'yyyy-MM-dd HH:mm', { timeGapMinutes })))
    expect(near).toEqual([[true, true], [false, true], [false, true], [false, false], [true, true]])
  })
})

describe('TimeUtils', () => {
  it.each([
    ['08:00', '10:01', 3],
    ['22:00', '06:30', 9],
    ['08:00', '08:00', 0],
    ['08:01', '08:00', 24],
  ])('counts the hours from %s to %s', (start, end, hours) => {
    expect(TimeUtils.calculateTimeHoursAllowNextDay(start, end)).toBe(hours)
  })

  it('refuses a time that no day has', () => {
    expect(() => TimeUtils.compare('25:00', '08:00')).toThrow()
    expect(() => TimeUtils.compare('08:00', '08:60')).toThrow()
  })

  it.each([['23:50', 20, '00:10'], ['00:10', -20, '23:50'], ['7', 30, '07:30'], [' ', 30, null], [null, 30, null]])(
    'adds to %s %i minutes', (time, minutes, sum) => expect(TimeUtils.addMinutes(time, minutes)).toBe(sum),
  )

  it('knows less than an hour from an hour', () => {
    const texts = ['2024-03-01 10:29:59', '2024-03-01 10:30:00', '2024-02-30 10:30:00']
    expect(texts.map(TimeUtils.isWithinOneHourOrAfter)).toEqual([true, false, true])
  })
})
