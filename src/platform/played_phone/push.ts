import { deviceState } from './device'
import { hideNotifications, showNotification } from './notification'
import { type Service, tellApp } from './service'

/** A push message, as the local platform sends it to the played phone. */
export interface Delivery {
  kind: 'notification' | 'custom' | 'local'
  /** The text of the notification. */
  alert: string
  payload: string
}

const receiving = deviceState('receiving', '消息推送', { no: '关闭', yes: '开启' })
let tellId: (id: string) => void
const registrationId = new Promise<string>((resolve) => { tellId = resolve })

/** Plays the push service. Messages come from the local platform by one open connection. */
export const push: Service<'com.quvo.app/push'> = {
  async setup() {
    const id = crypto.randomUUID()
    const line = new EventSource(`/sandbox/push/${id}`)
    line.addEventListener('open', () => tellId(id))
    line.addEventListener('message', ({ data }) => void (receiving.get() === 'yes' && deliver(JSON.parse(data))))
  },

  getRegistrationID: () => registrationId,

  async receive(isWanted) {
    receiving.set(isWanted ? 'yes' : 'no')
    if (!isWanted) hideNotifications()
  },
}

async function deliver({ kind, alert, payload }: Delivery): Promise<void> {
  if (kind === 'custom') return tellApp('com.quvo.app/push', 'customMessageReceived', { content: payload })
  const extras = { 'cn.jpush.api.extras': payload }
  if (kind === 'notification') tellApp('com.quvo.app/push', 'notificationReceived', extras)
  if (!await showNotification(alert)) return
  if (kind === 'notification') tellApp('com.quvo.app/push', 'notificationOpened', extras)
  else tellApp('com.quvo.app/notifications', 'opened', payload)
}
