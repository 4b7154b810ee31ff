import { type CityLocationState, COUNTRY } from '@/data/share/region/city_location_notifier'
import type { CityLocationResponse } from '@/data/share/region/region_records'

/** The region of an address. A municipality, such as 北京市, has no cities: its districts come directly below it. */
export interface AddressSelectionResult {
  readonly province?: CityLocationResponse | null
  readonly city?: CityLocationResponse | null
  readonly district?: CityLocationResponse | null
}

const municipalities: readonly unknown[] = ['北京市', '天津市', '上海市', '重庆市']

const isMunicipality = ({ province }: AddressSelectionResult) => municipalities.includes(province?.name)

/** The level at which the person chooses now. They can still exchange a chosen district. */
export function stepOf(selection: AddressSelectionResult): keyof AddressSelectionResult {
  if (!selection.province) return 'province'
  return selection.city || isMunicipality(selection) ? 'district' : 'city'
}

/** The selection with `region` at the level that the person chooses now. */
export function choose(selection: AddressSelectionResult, region: CityLocationResponse): AddressSelectionResult {
  const { province, city } = selection
  const step = stepOf(selection)
  if (step === 'province') return { province: region }
  return step === 'city' ? { province, city: region } : { province, city, district: region }
}

export function stepBack({ province, city, district }: AddressSelectionResult): AddressSelectionResult {
  if (district) return { province, city }
  return city ? { province } : {}
}

export function hintFor(selection: AddressSelectionResult): string {
  const step = stepOf(selection)
  if (step === 'province') return '请选择省份/直辖市'
  if (step === 'city') return '请选择城市'
  return `${selection.district ? '已选择' : '请选择'}${isMunicipality(selection) ? '区' : '区县'}`
}

/** The region whose children can be chosen now. */
export function parentOf({ province, city }: AddressSelectionResult): number {
  const parent = city ?? province
  return parent ? parent.id ?? 0 : COUNTRY
}

/** What can be chosen now, or `null` while only the regions of another parent are known. */
export function regionsFor(selection: AddressSelectionResult, known: CityLocationState) {
  const parent = parentOf(selection)
  const step = stepOf(selection)
  if (step === 'province') return known.provinceList.length ? known.provinceList : null
  if (step === 'city') return known.citiesOf === parent ? known.cityList : null
  return known.districtsOf === parent ? known.districtList : null
}
