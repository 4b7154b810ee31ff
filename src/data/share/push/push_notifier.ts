import { TransportFailure } from '@/core/network/app_exception'
import { markTold } from '@/core/network/tell_failure'
import { Notifier } from '@/core/state/notifier'
import { notifierProvider, provider } from '@/core/state/provider'
import { toServerTime } from '@/core/utils/date_texts'
import { JPushService } from '@/platform/push'
import { userRoleProvider, uuidProvider } from '@/session/auth_provider'

import type { RegisterDeviceRequest, SharePushSendRequest } from './push_records'
import { type PushRepository, pushRepositoryProvider } from './push_repository'

export interface PushState {
  readonly isLoading: boolean
  readonly error: string | null
}

/** Who is signed in here. */
type Sender = Pick<RegisterDeviceRequest, 'uuid' | 'role'>

/** Its operations never fail: the order goes on whether or not the other party hears of it at once. */
export class PushNotifier extends Notifier<PushState> {
  readonly #repository: Pick<PushRepository, 'registerDevice' | 'sendNotification'>
  readonly #service: Pick<JPushService, 'getRegistrationID' | 'receive'>
  readonly #sender: Sender
  #registration: Promise<void> | null = null

  constructor(
    repository: Pick<PushRepository, 'registerDevice' | 'sendNotification'>,
    service: Pick<JPushService, 'getRegistrationID' | 'receive'>,
    sender: Sender,
  ) {
    super({ isLoading: false, error: null })
    this.#repository = repository
    this.#service = service
    this.#sender = sender
  }

  /**
   * Lets the server push to this device. The home pages call it at every arrival and don't wait for it: the device may
   * learn its id late. Once the server has accepted it, further calls do nothing.
   */
  registerDevice(): Promise<void> {
    this.#registration ??= this.#register()
    return this.#registration
  }

  /** Asks the server to push a step of an order to the other party, and answers whether it has heard that. */
  sendNotification(
    step: Omit<SharePushSendRequest, 'uuid' | 'role' | 'eventTime'>, options?: { isSeen?: boolean },
  ): Promise<boolean> {
    const message = { ...step, ...this.#sender, eventTime: toServerTime(new Date()) }
    return this.#attempt(() => this.#repository.sendNotification(message, options))
  }

  /** What still comes is for who was signed in before. */
  protected override onDispose(): void {
    this.#service.receive(false)
  }

  async #register(): Promise<void> {
    const accepted = await this.#attempt(async () => {
      const registrationId = await this.#service.getRegistrationID()
      // By now the device may be somebody else's.
      if (this.disposed) return
      this.#service.receive(true)
      await this.#repository.registerDevice({ ...this.#sender, registrationId })
    })
    if (accepted) return
    this.#registration = null
    if (!this.disposed) this.#service.receive(false)
  }

  async #attempt(call: () => Promise<void>): Promise<boolean> {
    this.update({ isLoading: true, error: null })
    try {
      await call()
      this.update({ isLoading: false })
      return true
    } catch (error) {
      if (error instanceof TransportFailure) markTold(error) // on a dead line the page itself says so
      this.update({ isLoading: false, error: String(error) })
      return false
    }
  }
}

export const jpushServiceProvider = provider(() => new JPushService())

export const pushNotifierProvider = notifierProvider(({ read, watch }) => {
  const sender = { uuid: watch(uuidProvider), role: watch(userRoleProvider) }
  return new PushNotifier(read(pushRepositoryProvider), read(jpushServiceProvider), sender)
})
