import type { Wire } from '@/core/wire/record'
import type { CityLocationResponse } from '@/data/share/region/region_records'
import type { CrServingCityResponse } from '@/data/share/serving_city/serving_city_records'

import { type Endpoint, Refusal } from '../endpoint'
import { regionWithChildren } from '../scene/regions'

export const regions: Endpoint[] = [
  {
    method: 'GET', path: '/api/v1/locations/:id/children', servers: ['cg'], bare: true,
    answer({ params }): Wire<typeof CityLocationResponse> {
      const region = regionWithChildren(Number(params.id))
      if (!region) throw new Refusal('没有这个地区', 404)
      return region
    },
  },
  {
    method: 'GET', path: '/api/v1/register/profile/cr/service-cities', servers: ['cr'],
    answer: ({ store }): Wire<typeof CrServingCityResponse> => ({ serving_cities: store.servingCities }),
  },
]
