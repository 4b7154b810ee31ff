import { expect, it } from 'vitest'

import { formatAddress, getAddressIds, isAddressComplete } from './address_utils'

const region = (id: number, name: string | null) => ({ id, name })
const shanghai = region(9, '上海市')
const guangdong = region(19, '广东省')
const city = region(200, '深圳市')
const district = region(2000, '南山区')

it.each([
  ['a municipality without a city', { province: shanghai, district }, true, '上海市南山区'],
  ['a municipality with a city left over', { province: shanghai, city, district }, true, '上海市南山区'],
  ['a municipality alone', { province: shanghai }, false, '上海市'],
  ['a province with all levels', { province: guangdong, city, district }, true, '广东省深圳市南山区'],
  ['a province without a city', { province: guangdong, district }, false, '广东省南山区'],
  ['a region without a name', { province: region(1, null), city, district }, true, '深圳市南山区'],
  ['nothing', null, false, '请选择'],
])('%s', (_, selection, complete, text) => {
  expect(isAddressComplete(selection)).toBe(complete)
  expect(formatAddress(selection, { emptyText: '请选择' })).toBe(text)
})

it('names the parts that were not picked as null', () => {
  expect(getAddressIds({ province: shanghai, district })).toEqual({ provinceId: 9, cityId: null, districtId: 2000 })
})
