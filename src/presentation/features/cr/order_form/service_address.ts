import { same } from '@/core/utils/same'
import type { CareReceiver } from '@/data/cr/order/cr_order_info_records'
import type { TencentMapAddressResponse } from '@/data/share/map/map_records'
import type { AddressSelectionResult } from '@/presentation/common/region/address_selection'

/** All parts of an address, `null` where one is missing. So a new address replaces every part of the old one. */
export type Address = ReturnType<typeof addressOf>
export const addressOf = (person: CareReceiver | null) => ({
  crProvinceName: person?.crProvinceName ?? null,
  crProvinceId: person?.crProvinceId ?? null,
  crCityName: person?.crCityName ?? null,
  crCityId: person?.crCityId ?? null,
  crDistrictName: person?.crDistrictName ?? null,
  crDistrictId: person?.crDistrictId ?? null,
  crDetailAddress: person?.crDetailAddress ?? null,
  crAddressLatitude: person?.crAddressLatitude ?? null,
  crAddressLongitude: person?.crAddressLongitude ?? null,
})

interface Chosen {
  readonly serviceInfo: { readonly careReceivers: readonly CareReceiver[] } | null
  readonly selectingCr: CareReceiver | null
}

/** Whether the person has their own address in this order, not another one that was given for it. */
export function isAddressUnchanged({ serviceInfo, selectingCr }: Chosen): boolean {
  const offered = serviceInfo?.careReceivers.find(({ crId }) => crId === selectingCr?.crId)
  return same(addressOf(offered ?? null), addressOf(selectingCr))
}

/** The name of the city. A place that the phone has found lacks it in a municipality, where the province is the city. */
export const cityOf = (place: Pick<Address, 'crCityName' | 'crProvinceName'> | null) =>
  (place?.crCityName || place?.crProvinceName)?.replace(/市$/, '')

type Place = Pick<Address, 'crProvinceName' | 'crCityName' | 'crDistrictName' | 'crDetailAddress'>

export const regionText = ({ crProvinceName, crCityName, crDistrictName }: Place) =>
  [crProvinceName, crCityName, crDistrictName].join('')
export const addressText = (place: Place) => regionText(place) + (place.crDetailAddress ?? '')

export const regionOf = ({ province, city, district }: AddressSelectionResult) => ({
  crProvinceName: province?.name ?? null,
  crProvinceId: province?.id ?? null,
  crCityName: city?.name ?? null,
  crCityId: city?.id ?? null,
  crDistrictName: district?.name ?? null,
  crDistrictId: district?.id ?? null,
})

export const coordinatesOf = ({ result: { location } }: TencentMapAddressResponse) =>
  ({ crAddressLatitude: location.lat, crAddressLongitude: location.lng })

/** The address of a position. Its regions have names, but no ids. In a municipality, the name of the city is empty. */
export function addressAt(found: TencentMapAddressResponse): Address {
  const { addressComponents: here, foreignAddressComponent: abroad, address } = found.result
  const [province, city, district, detail] = here?.province
    ? [here.province, here.city === here.province ? '' : here.city, here.district, (here.street ?? '') + (here.streetNumber ?? '')]
    : [abroad?.adLevel1, abroad?.adLevel2, abroad?.adLevel3, abroad?.locality ?? address]
  return {
    ...addressOf(null),
    ...coordinatesOf(found),
    crProvinceName: province ?? null,
    crCityName: city ?? null,
    crDistrictName: district ?? null,
    crDetailAddress: detail ?? null,
  }
}
