interface Region {
  readonly id: number | null
  readonly name: string | null
}

/** What a person picked from the region tree. A municipality has no city between itself and its districts. */
export interface RegionSelection {
  readonly province?: Region | null
  readonly city?: Region | null
  readonly district?: Region | null
}

type Maybe<T> = T | null | undefined

const municipalities = ['北京', '天津', '上海', '重庆']

export function isMunicipalityByName(name: string): boolean {
  return municipalities.some((municipality) => name.includes(municipality))
}

export function checkIsMunicipality(province: Maybe<Region>): boolean {
  return isMunicipalityByName(province?.name ?? '')
}

export function isAddressComplete(selection: Maybe<RegionSelection>): boolean {
  if (!selection?.province || !selection.district) return false
  return checkIsMunicipality(selection.province) || !!selection.city
}

export function formatAddress(selection: Maybe<RegionSelection>, { emptyText = '' } = {}): string {
  if (!selection) return emptyText
  const { province, city, district } = selection
  return [province, checkIsMunicipality(province) ? null : city, district].map((region) => region?.name ?? '').join('')
}

export function getAddressIds(selection: Maybe<RegionSelection>) {
  return {
    provinceId: selection?.province?.id ?? null,
    cityId: selection?.city?.id ?? null,
    districtId: selection?.district?.id ?? null,
  }
}
