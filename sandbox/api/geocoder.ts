import { randomUUID } from 'node:crypto'

import type { Wire } from '@/core/wire/record'
import type { SdkPosition, TencentMapAddressResponse } from '@/data/share/map/map_records'

import type { Endpoint } from '../endpoint'
import { districts } from '../scene/districts'
import type { Store } from '../space'

type Answer = Wire<typeof TencentMapAddressResponse>

/** In degrees. A place that is farther from the middle of every known district is not found. */
const REACH = 1

function districtAt(latitude: number, longitude: number) {
  const byDistance = districts.map((district) =>
    ({ district, distance: Math.hypot(district.latitude - latitude, district.longitude - longitude) }))
  const nearest = byDistance.toSorted((a, b) => a.distance - b.distance)[0]
  return nearest && nearest.distance < REACH ? nearest.district : undefined
}

/** An address without a known district is looked for around the device. */
function districtOf(address: string, { position: { latitude, longitude } }: Store) {
  if (!address || address.includes('不存在')) return undefined
  return districts.find(({ fullName }) => address.includes(fullName)) ?? districtAt(latitude ?? 0, longitude ?? 0)
}

const answerWith = (result: Answer['result'] | undefined) => ({
  ...(result ? { status: 0, message: 'Success', result } : { status: 1, message: '查无结果' }),
  request_id: randomUUID(),
})

export const geocoder: Endpoint[] = [
  {
    method: 'GET', path: '/platform/geocoder/ws/geocoder/v1', servers: ['web'], bare: true,
    answer({ store, query: { address, location = '' } }) {
      if (address !== undefined) {
        const district = districtOf(address, store)
        return answerWith(district && {
          title: address,
          location: { lat: district.latitude, lng: district.longitude },
          ad_info: { adcode: district.code },
          address_components: district.names,
        })
      }
      const [lat = 0, lng = 0] = location.split(',').map(Number)
      const district = districtAt(lat, lng)
      return answerWith(district && {
        address: `${district.fullName}人民路88号`,
        location: { lat, lng },
        ad_info: { adcode: district.code },
        address_component: { nation: '中国', ...district.names, street: '人民路', street_number: '88号' },
      })
    },
  },
  {
    method: 'GET', path: '/sandbox/position', servers: ['web'], bare: true,
    answer: ({ store }): Wire<typeof SdkPosition> => store.position,
  },
]
