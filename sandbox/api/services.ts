import type { Wire } from '@/core/wire/record'
import type { ServiceDetailResponse, ServiceResponse } from '@/data/share/service/service_records'

import { type Endpoint, Refusal } from '../endpoint'

export const services: Endpoint[] = [
  {
    method: 'GET', path: '/api/v1/services', servers: ['cg'], bare: true,
    answer: ({ store }): Wire<typeof ServiceResponse> => ({ items: store.services }),
  },
  {
    method: 'GET', path: '/api/v1/services/:id', servers: ['cg'], bare: true,
    answer({ store, params }): Wire<typeof ServiceDetailResponse> {
      const service = store.services.find(({ id }) => String(id) === params.id)
      if (!service) throw new Refusal('没有这项服务', 404)
      return service
    },
  },
]
