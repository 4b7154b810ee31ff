import type { AppCalls } from './host_calls'
import { MethodChannel } from './method_channel'

/** What the app does with what arrives. Nobody has looked into a payload yet. */
export interface PushListener extends Readonly<AppCalls['com.quvo.app/push']> {
  /** The person tapped a notification that this phone made itself. */
  localNotificationOpened(payload: string | null): void
}

const privacy = new MethodChannel('com.quvo.app/privacy')
const push = new MethodChannel('com.quvo.app/push')
const notifications = new MethodChannel('com.quvo.app/notifications')

/** No push message reaches a browser. */
export const isPushOffered = push.isServed

/** The push service of the phone. */
export class JPushService {
  #endSetup = () => {}
  readonly #setup = new Promise<void>((resolve) => { this.#endSetup = resolve })

  /** Runs after consent only. */
  async init(listener: PushListener): Promise<void> {
    try {
      notifications.handle({ opened: (payload) => listener.localNotificationOpened(payload) })
      push.handle(listener)
      const prepared = notifications.invoke('initialize', { icon: '@mipmap/ic_launcher_quvo' })
      await prepared.catch(() => {}) // messages come without it
      await push.invoke('setup', {
        appKey: import.meta.env.VITE_PUSH_APP_KEY ?? '',
        channel: 'quvo_app',
        production: true,
        debug: import.meta.env.DEV, // its log names people
      })
      await prepared
    } finally {
      this.#endSetup()
    }
  }

  /** Whether messages get through. They name people and places, so none may while nobody is signed in. */
  receive(isWanted: boolean): void {
    void push.invoke('receive', isWanted).catch(() => {}) // without an id, none come either
  }

  /** By what a server finds this device. The answer may take long: it comes once messages can. */
  async getRegistrationID(): Promise<string> {
    await this.#setup
    await privacy.invoke('setAgreePrivacy', true).catch(() => {})
    const id = await push.invoke('getRegistrationID', undefined, Infinity)
    if (typeof id !== 'string' || !id) throw new Error('no push message reaches this device')
    return id
  }
}
