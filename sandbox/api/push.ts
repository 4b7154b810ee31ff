import type { Wire } from '@/core/wire/record'
import type { PushMessage, RegisterDeviceRequest, SharePushSendRequest } from '@/data/share/push/push_records'
import { PushMessageType } from '@/domain/push_message_type'
import type { Delivery } from '@/platform/push'

import { type Call, type Endpoint, Refusal } from '../endpoint'
import type { Store } from '../space'

type Message = Wire<typeof PushMessage>

/** The open lines to the devices, by their registration ids. */
const lines = new Map<string, ReadableStreamDefaultController<string>>()

/** Reaches every device that was registered last by this person and is there now. */
export function push(store: Store, uuid: string, message: Message, kind: Delivery['kind'] = 'notification'): void {
  const { label } = PushMessageType.fromType(message.msg_type)
  const delivery: Delivery = { kind, alert: message.reminder_content ?? label, payload: JSON.stringify(message) }
  for (const [registrationId, device] of Object.entries(store.devices)) {
    if (device.uuid === uuid) lines.get(registrationId)?.enqueue(`data: ${JSON.stringify(delivery)}\n\n`)
  }
}

interface Control {
  uuid: string
  message: Message
  kind?: Delivery['kind']
}

export const pushes: Endpoint[] = [
  {
    method: 'POST', path: '/api/v1/notifications/message-push/register-device', servers: ['cg'],
    answer({ store, me, body }: Call<RegisterDeviceRequest>) {
      if (!body.registration_id) throw new Refusal('设备注册失败')
      store.devices[body.registration_id] = { uuid: me.uuid, role: body.role }
    },
  },
  {
    method: 'POST', path: '/api/v1/notifications/message-push/send-notification', servers: ['cg'],
    answer({ store, me, body }: Call<SharePushSendRequest>) {
      const { order_id, request_id, msg_type } = body
      const order = store.orders[order_id ?? '']
      if (!order || ![order.cr, order.cg].includes(me.uuid)) throw new Refusal('订单不存在')
      const other = order.cr === me.uuid ? order.cg : order.cr
      const news = { ...order.news, ...order.requests?.[request_id ?? ''] }
      if (other) push(store, other, { ...news, order_id, request_id, msg_type })
    },
  },
  {
    method: 'POST', path: '/sandbox/push', servers: ['web'], bare: true,
    answer: ({ store, body }: Call<Control>) => push(store, body.uuid, body.message, body.kind),
  },
  {
    method: 'GET', path: '/sandbox/push/:registrationId', servers: ['web'],
    answer({ params: { registrationId = '' } }) {
      const stream = new ReadableStream<string>({
        start(line) {
          lines.set(registrationId, line)
          line.enqueue(': open\n\n')
        },
        cancel: () => void lines.delete(registrationId),
      })
      return new Response(stream.pipeThrough(new TextEncoderStream()), {
        headers: { 'content-type': 'text/event-stream' },
      })
    },
  },
]
