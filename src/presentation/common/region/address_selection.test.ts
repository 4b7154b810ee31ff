import { describe, expect, it } from 'vitest'

import type { CityLocationState } from '@/data/share/region/city_location_notifier'
import { CityLocationResponse } from '@/data/share/region/region_records'

import { type AddressSelectionResult, choose, hintFor, parentOf, regionsFor, stepBack } from './address_selection'

const region = (id: number, name: string) => CityLocationResponse.read({ id, name })
const [beijing, haidian] = [region(10, '北京市'), region(11, '海淀区')]
const [jiangsu, nanjing, xuanwu, gulou] = [region(20, '江苏省'), region(21, '南京市'), region(22, '玄武区'), region(23, '鼓楼区')]

const pathOf = ({ province, city, district }: AddressSelectionResult) =>
  [province, city, district].map((chosen) => chosen?.name ?? '-').join(' ')

it.each([
  ['a province asks for city and district', [jiangsu, nanjing, xuanwu], ['请选择城市', '请选择区县', '已选择区县'], '江苏省 南京市 玄武区'],
  ['a municipality goes straight to its districts', [beijing, haidian], ['请选择区', '已选择区'], '北京市 - 海淀区'],
  ['another district takes the place of the first', [jiangsu, nanjing, xuanwu, gulou], ['请选择城市', '请选择区县', '已选择区县', '已选择区县'], '江苏省 南京市 鼓楼区'],
])('%s', (_, taps, hints, path) => {
  const steps = taps.map((_, index) => taps.slice(0, index + 1).reduce(choose, {}))
  expect(steps.map(hintFor)).toEqual(hints)
  expect(pathOf(steps.at(-1)!)).toBe(path)
})

it('goes back one level at a time', () => {
  const path: string[] = []
  let selection: AddressSelectionResult = { province: jiangsu, city: nanjing, district: xuanwu }
  for (; parentOf(selection) !== 1; selection = stepBack(selection)) path.push(pathOf(selection))
  expect(path).toEqual(['江苏省 南京市 玄武区', '江苏省 南京市 -', '江苏省 - -'])
})

describe('the regions on offer', () => {
  const known: CityLocationState = {
    requestState: 'error', error: null, provinceList: [beijing, jiangsu],
    citiesOf: 20, cityList: [nanjing], districtsOf: 10, districtList: [haidian],
  }

  it.each<[string, AddressSelectionResult, CityLocationResponse[] | null]>([
    ['all provinces', {}, [beijing, jiangsu]],
    ['the cities of the province', { province: jiangsu }, [nanjing]],
    ['the districts of the municipality', { province: beijing, district: haidian }, [haidian]],
    ['none that belong to another city', { province: jiangsu, city: nanjing, district: xuanwu }, null],
    ['none that belong to another province', { province: region(30, '浙江省') }, null],
  ])('are %s', (_, selection, expected) => {
    expect(regionsFor(selection, known)).toEqual(expected)
  })
})
