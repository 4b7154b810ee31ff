import { afterEach, beforeEach, expect, it, vi } from 'vitest'

import {
  calculateAge, validateBirthDate, validateHeight, validatePhone, validateWeight, type Validator,
} from './validation_utils'

beforeEach(() => vi.useFakeTimers({ now: new Date('2024-05-06T12:00+08:00') }))
afterEach(() => vi.useRealTimers())

const cases: [string, Validator, Record<string, string | null>][] = [
  ['phone', validatePhone, {
    ' ': '手机号不能为空',
    ' 13800000000 ': null,
    '10800000000': '请输入有效的手机号',
    '1380000000': '请输入有效的手机号',
  }],
  ['weight', validateWeight, {
    '': '体重不能为空',
    '2': null,
    ' 200.0 ': null,
    '1.9': '体重不能低于2kg',
    '-5': '体重不能低于2kg',
    '200.1': '体重不能高于200kg',
    ...Object.fromEntries(['NaN', '0x10', '1e2', '6.5.1', '70kg'].map((text) => [text, '请输入有效的数字'])),
  }],
  ['height', validateHeight, { '': '身高不能为空', '49': '身高不能低于50cm', '250': null, '251': '身高不能高于250cm' }],
  ['birth date', validateBirthDate, {
    ' ': '生日不能为空',
    '1950/2/1': '请输入8位数字的生日，格式：YYYYMMDD',
    '1950/02/01': null,
    '18991231': '年份应在1900-2024之间',
    '20250101': '年份应在1900-2024之间',
    '19501301': '月份应在1-12之间',
    '19500229': '日期应在1-28之间',
    '19520229': null,
    '20240506': null,
    '20240507': '生日不能是未来日期',
  }],
]

it.each(cases)('answers each %s with its message', (_, validate, messages) => {
  expect(Object.fromEntries(Object.keys(messages).map((text) => [text, validate(text)]))).toEqual(messages)
})

it('counts a birthday from the day itself', () => {
  expect(['1950-05-06', '1950-05-07', '1950-12-01'].map((day) => calculateAge(new Date(day)))).toEqual([74, 73, 73])
})
