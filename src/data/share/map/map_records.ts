import { decimal, mapped, optional, text, whole, withDefault } from '@/core/wire/readers'
import { type Read, record } from '@/core/wire/record'

/** What the device's location SDK tells. It is of no use unless both coordinates are there. */
export type SdkPosition = Read<typeof SdkPosition>
export const SdkPosition = record({
  latitude: optional(decimal),
  longitude: optional(decimal),
  accuracy: withDefault(decimal, 0),
  altitude: withDefault(decimal, 0),
  altitudeAccuracy: withDefault(decimal, -1),
  heading: withDefault(decimal, 0),
  headingAccuracy: withDefault(decimal, -1),
  speed: withDefault(decimal, 0),
  speedAccuracy: withDefault(decimal, -1),
})

/** The parts of an address. Places outside China have `ad_level_…` instead of province, city and district. */
const TencentMapAddressComponents = record({
  nation: optional(text),
  province: optional(text),
  city: optional(text),
  district: optional(text),
  street: optional(text),
  street_number: optional(text),
  ad_level_1: optional(text),
  ad_level_2: optional(text),
  ad_level_3: optional(text),
  locality: optional(text),
})

const AnyResult = record({
  title: optional(text),
  /** Only in an answer that gives the coordinates of an address. */
  address_components: optional(TencentMapAddressComponents),
  /** Only in an answer that gives the address of coordinates, in China or abroad. */
  address_component: optional(TencentMapAddressComponents),
  similarity: optional(decimal),
  deviation: optional(whole),
  reliability: optional(whole),
  level: optional(whole),
  address: optional(text),
  location: record({ lng: decimal, lat: decimal }),
  ad_info: record({ adcode: optional(text), nation_code: optional(text), city_code: optional(text) }),
})

/** What the geocoder found. In either direction, an address in China always stands in `addressComponents`. */
const TencentMapAddressResult = mapped(AnyResult, ({ addressComponent, ...result }) => {
  const isAtHome = (addressComponent?.province ?? addressComponent?.city) != null
  return {
    ...result,
    addressComponents: isAtHome ? addressComponent : result.addressComponents,
    foreignAddressComponent: addressComponent,
  }
})

/** An answer of the geocoder with status 0. Any other status tells why it found nothing. */
export type TencentMapAddressResponse = Read<typeof TencentMapAddressResponse>
export const TencentMapAddressResponse = record({
  status: whole,
  message: text,
  request_id: text,
  result: TencentMapAddressResult,
})

export const GeocoderStatus = record({ status: whole })
