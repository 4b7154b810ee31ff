import { flag, list, optional, text, whole } from '@/core/wire/readers'
import { type Read, record } from '@/core/wire/record'

/** One message of the platform. It has the same fields for both roles. */
export type NotificationMessageBean = Read<typeof NotificationMessageBean>
export const NotificationMessageBean = record({
  id: optional(whole),
  type: optional(text),
  title: optional(text),
  brief: optional(text),
  content: optional(text),
  image: optional(text),
  date: optional(text),
  is_read: optional(flag),
})

export const CrNotificationMessageResponse = record({ list: optional(list(NotificationMessageBean)) })
