import { showNotification } from './notification'

/** What the app does with what arrives. Nobody has looked into a payload yet. */
export interface PushListener {
  /** `extras`: what came along with the words that a person reads. */
  notificationReceived(extras: Record<string, unknown> | null): void
  /** The person tapped it. */
  notificationOpened(extras: Record<string, unknown> | null): void
  /** For the app alone: the phone shows nothing. */
  customMessageReceived(message: { content?: string | null; message?: string | null }): void
  /** The person tapped a notification that this phone made itself. */
  localNotificationOpened(payload: string | null): void
}

/** The sandbox's side of the line sends these. */
export interface Delivery {
  kind: 'notification' | 'custom' | 'local'
  /** The words for the person. */
  alert: string
  payload: string
}

/** Brings messages to this device over one open line to the sandbox. */
export class JPushService {
  #tellRegistrationID: (id: string) => void = () => {}
  #isReceiving = false
  readonly #registrationID = new Promise<string>((resolve) => { this.#tellRegistrationID = resolve })

  /** Runs after consent only. */
  async init(listener: PushListener): Promise<void> {
    const id = crypto.randomUUID()
    const line = new EventSource(`/sandbox/push/${id}`)
    line.addEventListener('open', () => this.#tellRegistrationID(id))
    line.addEventListener('message', ({ data }) => void (this.#isReceiving && deliver(JSON.parse(data), listener)))
  }

  /** Whether messages get through. They name people and places, so none may while nobody is signed in. */
  receive(isWanted: boolean): void {
    this.#isReceiving = isWanted
  }

  /** By what a server finds this device. The answer may take long: it comes once messages can. */
  getRegistrationID(): Promise<string> {
    return this.#registrationID
  }
}

async function deliver({ kind, alert, payload }: Delivery, listener: PushListener): Promise<void> {
  if (kind === 'custom') return listener.customMessageReceived({ content: payload })
  const extras = { 'cn.jpush.api.extras': payload }
  if (kind === 'notification') listener.notificationReceived(extras)
  if (!await showNotification(alert)) return
  if (kind === 'notification') listener.notificationOpened(extras)
  else listener.localNotificationOpened(payload)
}
