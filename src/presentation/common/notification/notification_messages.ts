import { PagedList } from '@/core/state/paged_list'
import type { CrNotificationMessageResponse, NotificationMessageBean } from '@/data/cr/notification/notification_records'

/** The server hands out all messages at once. */
export const notificationMessages = (getMessages: () => Promise<CrNotificationMessageResponse>) =>
  new PagedList<NotificationMessageBean>({
    load: async () => ({ items: (await getMessages()).list ?? [], hasMore: false }),
    keyOf: ({ id }) => id,
    filter: null,
  })
