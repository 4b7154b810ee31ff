import type { Wire } from '@/core/wire/record'
import type { PushMessage } from '@/data/share/push/push_records'
import { PushMessageType } from '@/domain/push_message_type'
import type { Delivery } from '@/platform/played_phone/push'

import type { Store } from '../space'

export type Message = Wire<typeof PushMessage>

/** The open lines to the devices, by their registration ids. */
export const lines = new Map<string, ReadableStreamDefaultController<string>>()

/** Reaches every phone that is connected now, and on which this person was the last to sign in. */
export function push(store: Store, uuid: string, message: Message, kind: Delivery['kind'] = 'notification'): void {
  const lost = store.lostPushes.indexOf(message.msg_type ?? '')
  if (lost >= 0) return void store.lostPushes.splice(lost, 1)
  const { label } = PushMessageType.fromType(message.msg_type)
  const delivery: Delivery = { kind, alert: message.reminder_content ?? label, payload: JSON.stringify(message) }
  for (const [registrationId, device] of Object.entries(store.devices)) {
    if (device.uuid === uuid) lines.get(registrationId)?.enqueue(`data: ${JSON.stringify(delivery)}\n\n`)
  }
}
