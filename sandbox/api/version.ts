import type { Wire } from '@/core/wire/record'
import type { ShareUpdateResponse } from '@/data/share/version/version_records'

import type { Endpoint } from '../endpoint'

export const version: Endpoint[] = [
  {
    method: 'POST', path: '/api/v1/version/check', servers: ['cg'],
    answer: ({ store }): Wire<typeof ShareUpdateResponse> => store.update,
  },
]
