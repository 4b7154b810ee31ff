import type { Wire } from '@/core/wire/record'
import type { CrNotificationMessageResponse } from '@/data/cr/notification/notification_records'

import type { Endpoint } from '../endpoint'

export const notifications: Endpoint[] = [
  {
    method: 'GET', path: '/api/v1/user/services/message/cr', servers: ['cr'],
    answer: ({ store, me }): Wire<typeof CrNotificationMessageResponse> => ({ list: store.notifications[me.uuid] ?? [] }),
  },
]
