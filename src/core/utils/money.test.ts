import { expect, it } from 'vitest'

import { toDecimalString, toMoneyString } from './money'

it('writes amounts as a person reads and rounds them', () => {
  expect([1234.5, 0.1 + 0.2, 1.005, 0.7 * 1.15, 0.004, -0.004, 0].map((value) => toMoneyString(value)))
    .toEqual(['1234.50', '0.30', '1.01', '0.81', '0.00', '0.00', '0'])
  expect([50, -30, 0, 1e-11].map((value) => toMoneyString(value, { withSymbol: true })))
    .toEqual(['¥50.00', '¥-30.00', '¥0', '¥0'])
  expect(toMoneyString(12.5, { decimals: 0 })).toBe('13')
  expect(() => toMoneyString(0, { decimals: -1 })).toThrow('小数位数不能为负数')
})

it('keeps one digit after the point of a whole amount', () => {
  expect([199, 4.5, 12.35, 0.1 + 0.2, 0].map(toDecimalString)).toEqual(['199.0', '4.5', '12.35', '0.3', '0.0'])
})
