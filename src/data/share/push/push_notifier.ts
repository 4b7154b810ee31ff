import { isRefusal, isUnanswered, TransportFailure } from '@/core/network/app_exception'
import { markTold } from '@/core/network/tell_failure'
import { Notifier } from '@/core/state/notifier'
import { notifierProvider, provider } from '@/core/state/provider'
import { toServerTime } from '@/core/utils/date_texts'
import { JPushService } from '@/platform/push'
import { currentUserProvider, userRoleProvider, uuidProvider } from '@/session/auth_provider'

import type { RegisterDeviceRequest, SharePushSendRequest } from './push_records'
import { type PushRepository, pushRepositoryProvider } from './push_repository'

export interface PushState {
  readonly isLoading: boolean
  readonly error: string | null
}

/** Who is signed in here. */
type Sender = Pick<RegisterDeviceRequest, 'uuid' | 'role'>

/**
 * So long a message waits that didn't get through, unless another one goes out sooner. Where the server may only have been
 * slow, it waits twice as long each time: the other party may have heard of it.
 */
const PAUSE_MS = 10_000

/** Its operations never fail: the order goes on whether or not the other party hears of it at once. */
export class PushNotifier extends Notifier<PushState> {
  readonly #repository: Pick<PushRepository, 'registerDevice' | 'sendNotification'>
  readonly #service: Pick<JPushService, 'getRegistrationID' | 'receive'>
  readonly #sender: Sender
  readonly #isExpired: () => boolean
  #registration: Promise<void> | null = null
  #nextRegistration: ReturnType<typeof setTimeout> | undefined
  #wasRefused = false
  /** What the other party has yet to hear, each thing once, in the order in which it happened. */
  readonly #outbox = new Map<string, SharePushSendRequest>()
  /** What was answered badly holds up no other message, and has one more try: a server may only have been starting. */
  readonly #onceMore = new Set<string>()
  #delivery: Promise<void> = Promise.resolve()
  #next: ReturnType<typeof setTimeout> | undefined
  #pause = PAUSE_MS

  constructor(
    repository: Pick<PushRepository, 'registerDevice' | 'sendNotification'>,
    service: Pick<JPushService, 'getRegistrationID' | 'receive'>,
    sender: Sender,
    /** Whether the sender's session has expired. They may be back, or another person may hold the phone. */
    isExpired = () => false,
  ) {
    super({ isLoading: false, error: null })
    this.#repository = repository
    this.#service = service
    this.#sender = sender
    this.#isExpired = isExpired
  }

  /**
   * Lets the server push to this device. The home pages call it whenever they are seen and don't wait for it: the device
   * may learn its id late. Once the server has accepted it, further calls do nothing. After a lost answer it tries again by
   * itself: until then, the phone shows no message, and a person in a visit may not come home for long.
   */
  registerDevice(): Promise<void> {
    this.#registration ??= this.#register()
    return this.#registration
  }

  /** Asks the server to push a step of an order to the other party. On a dead line it waits until it gets through. */
  sendNotification(step: Omit<SharePushSendRequest, 'uuid' | 'role' | 'eventTime'>): Promise<unknown> {
    this.#outbox.set(JSON.stringify(step), { ...step, ...this.#sender, eventTime: toServerTime(new Date()) })
    this.#pause = PAUSE_MS
    return this.#deliver()
  }

  /** What still comes is for the previous person. */
  protected override onDispose(): void {
    this.#service.receive(false)
    clearTimeout(this.#next)
    clearTimeout(this.#nextRegistration)
  }

  #deliver(): Promise<void> {
    this.#delivery = this.#delivery.then(async () => {
      for (const [name, message] of this.#outbox) {
        const error = await this.#attempt(() => this.#repository.sendNotification(message))
        if (error instanceof TransportFailure) {
          if (error.kind !== 'connectionError') this.#pause *= 2
          if (error.kind !== 'badResponse') break // what happened later isn't told before
          if (!this.#onceMore.has(name)) {
            this.#onceMore.add(name)
            continue
          }
        }
        this.#onceMore.delete(name)
        this.#outbox.delete(name)
      }
      clearTimeout(this.#next)
      if (!this.#outbox.size || this.disposed) return
      this.#next = setTimeout(() => void this.#deliver(), this.#pause)
    })
    return this.#delivery
  }

  /**
   * Before the server knows who is signed in, it may push messages for another person. After a restart, the same
   * person's come meanwhile, and on a dead line too: the phone keeps to what it was told before.
   */
  async #register(): Promise<void> {
    const error = await this.#attempt(async () => {
      const registrationId = await this.#service.getRegistrationID()
      // By now the device may be somebody else's.
      if (!this.disposed) await this.#repository.registerDevice({ ...this.#sender, registrationId })
      // The answer may come after their session has expired: then messages wait until they are back.
      if (!this.disposed && !this.#isExpired()) this.#service.receive(true)
    })
    if (!error) return
    this.#registration = null
    if (this.#wasRefused) markTold(error) // said once is enough: they can do nothing about it
    this.#wasRefused ||= isRefusal(error)
    if (!isUnanswered(error) || this.disposed) return
    clearTimeout(this.#nextRegistration)
    this.#nextRegistration = setTimeout(() => void this.registerDevice(), PAUSE_MS)
  }

  /** Gives what went wrong. */
  async #attempt(call: () => Promise<void>): Promise<unknown> {
    this.update({ isLoading: true, error: null })
    try {
      await call()
      this.update({ isLoading: false })
      return null
    } catch (error) {
      if (error instanceof TransportFailure) markTold(error) // on a dead line the page itself says so
      this.update({ isLoading: false, error: String(error) })
      return error
    }
  }
}

export const jpushServiceProvider = provider(() => new JPushService())

export const pushNotifierProvider = notifierProvider(({ read, watch, scope }) => {
  const sender = { uuid: watch(uuidProvider), role: watch(userRoleProvider) }
  const isExpired = () => scope.read(currentUserProvider).uuid !== sender.uuid
  return new PushNotifier(read(pushRepositoryProvider), read(jpushServiceProvider), sender, isExpired)
})
