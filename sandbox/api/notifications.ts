import type { Wire } from '@/core/wire/record'
import type { CrNotificationMessageResponse } from '@/data/share/notification/notification_records'

import type { Call, Endpoint } from '../endpoint'

const answer = ({ store, me }: Call): Wire<typeof CrNotificationMessageResponse> => ({ list: store.notifications[me.uuid] ?? [] })

export const notifications: Endpoint[] = [
  { method: 'GET', path: '/api/v1/user/services/message/cr', servers: ['cr'], answer },
  { method: 'GET', path: '/api/v1/services/message/cg', servers: ['cg'], answer },
]
