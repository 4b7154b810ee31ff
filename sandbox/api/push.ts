import type { Wire } from '@/core/wire/record'
import type { RegisterDeviceRequest, SharePushSendRequest } from '@/data/share/push/push_records'
import { PushMessageType } from '@/domain/push_message_type'
import type { Delivery } from '@/platform/played_phone/push'

import { type Call, type Endpoint, Refusal } from '../endpoint'
import { orderOf, tell } from '../world/orders'
import { lines, type Message, push } from '../world/push'

interface Control {
  uuid: string
  message: Message
  kind?: Delivery['kind']
}

export const pushes: Endpoint[] = [
  {
    method: 'POST', path: '/api/v1/notifications/message-push/register-device', servers: ['cg'],
    answer({ store, me, body }: Call<Wire<typeof RegisterDeviceRequest>>) {
      if (!body.registration_id) throw new Refusal('设备注册失败')
      store.devices[body.registration_id] = { uuid: me.uuid, role: body.role }
    },
  },
  {
    method: 'POST', path: '/api/v1/notifications/message-push/send-notification', servers: ['cg'],
    answer({ store, me, body }: Call<Wire<typeof SharePushSendRequest>>) {
      const { order_id, request_id, msg_type } = body
      const other = orderOf(store, order_id, me.uuid).cr === me.uuid ? 'cg' : 'cr'
      const { from, to } = PushMessageType.fromType(msg_type)
      if (from !== 'app' || to !== other) throw new Refusal('无权发送该消息')
      tell(store, order_id ?? 0, other, msg_type, request_id)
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
