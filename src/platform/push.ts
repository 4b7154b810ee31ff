import type { AppCalls } from './host_calls'
import { MethodChannel } from './method_channel'

/** What the app does with push messages. Their data come as the host sent them, unchecked. */
export interface PushListener extends Readonly<AppCalls['com.quvo.app/push']> {
  /** The person tapped a notification that this phone made itself. */
  localNotificationOpened(payload: string | null): void
}

const privacy = new MethodChannel('com.quvo.app/privacy')
const push = new MethodChannel('com.quvo.app/push')
const notifications = new MethodChannel('com.quvo.app/notifications')

/** Whether push messages can reach this device. They can't reach a browser. */
export const isPushOffered = push.isServed

/** The push service of the phone. */
export class JPushService {
  #endSetup = () => {}
  readonly #setup = new Promise<void>((resolve) => { this.#endSetup = resolve })

  /** Call it only after the person has agreed to the terms. */
  async init(listener: PushListener): Promise<void> {
    try {
      notifications.handle({ opened: (payload) => listener.localNotificationOpened(payload) })
      push.handle(listener)
      const prepared = notifications.invoke('initialize', { icon: '@mipmap/ic_launcher_quvo' })
      await prepared.catch(() => {}) // push messages arrive even if this has failed
      await push.invoke('setup', {
        appKey: import.meta.env.VITE_PUSH_APP_KEY ?? '',
        channel: 'quvo_app',
        production: true,
        debug: import.meta.env.DEV, // the log names people, so builds for users have none
      })
      await prepared
    } finally {
      this.#endSetup()
    }
  }

  /** Whether the phone may show push messages. They name people and places, so it shows none while nobody is signed in. */
  receive(isWanted: boolean): void {
    void push.invoke('receive', isWanted).catch(() => {}) // where this fails, the device has no id, and no messages come
  }

  /** The id by which the server finds this device. The answer may take long: it comes once push messages can arrive. */
  async getRegistrationID(): Promise<string> {
    await this.#setup
    await privacy.invoke('setAgreePrivacy', true).catch(() => {})
    const id = await push.invoke('getRegistrationID', undefined, Infinity)
    if (typeof id !== 'string' || !id) throw new Error('no push message reaches this device')
    return id
  }
}
