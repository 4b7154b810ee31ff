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

/** The signed-in person, in whose name the app registers the device and sends messages. */
type Sender = Pick<RegisterDeviceRequest, 'uuid' | 'role'>

/**
 * In ms. The pause before the app sends again what got no answer, unless a new message takes it along sooner. For messages
 * it doubles each time the server may only have been slow, since the other party may have got the message already.
 */
const PAUSE_MS = 10_000

/** In ms. The pause between registrations doubles up to this, since every open app asks a server that fails. */
const LONGEST_PAUSE_MS = 300_000

/**
 * Registers this device for push messages, and tells the other party of an order about each step. Its methods never fail:
 * the order goes on even if the other party doesn't hear of a step at once.
 */
export class PushNotifier extends Notifier<PushState> {
  readonly #repository: Pick<PushRepository, 'registerDevice' | 'sendNotification'>
  readonly #service: Pick<JPushService, 'getRegistrationID' | 'receive'>
  readonly #sender: Sender
  readonly #isExpired: () => boolean
  #registration: Promise<void> | null = null
  #nextRegistration: ReturnType<typeof setTimeout> | undefined
  #wasRefused = false
  /** Messages that the server hasn't got yet, each of them once, the oldest first. */
  readonly #outbox = new Map<string, SharePushSendRequest>()
  /**
   * Messages that got a bad response once. Each has one more try, since the server may only have been starting. Meanwhile,
   * later messages are sent.
   */
  readonly #onceMore = new Set<string>()
  #delivery: Promise<void> = Promise.resolve()
  #next: ReturnType<typeof setTimeout> | undefined
  #pause = PAUSE_MS

  constructor(
    repository: Pick<PushRepository, 'registerDevice' | 'sendNotification'>,
    service: Pick<JPushService, 'getRegistrationID' | 'receive'>,
    sender: Sender,
    /** Whether the sender's session has expired by now. Another person may hold the phone then. */
    isExpired = () => false,
  ) {
    super({ isLoading: false, error: null })
    this.#repository = repository
    this.#service = service
    this.#sender = sender
    this.#isExpired = isExpired
  }

  /**
   * Lets the server push messages to this device. The home pages call this whenever they are shown, and don't wait for it,
   * since the device may get its id late. Once the server has accepted the device, further calls do nothing. After a lost
   * answer this tries again by itself: until it works, the phone shows no message, and during a visit a person may not
   * open the home page for hours.
   */
  registerDevice(): Promise<void> {
    this.#registration ??= this.#register(PAUSE_MS)
    return this.#registration
  }

  /** Asks the server to tell the other party of a step of their order. Without a connection, the message is sent later. */
  sendNotification(step: Omit<SharePushSendRequest, 'uuid' | 'role' | 'eventTime'>): Promise<unknown> {
    this.#outbox.set(JSON.stringify(step), { ...step, ...this.#sender, eventTime: toServerTime(new Date()) })
    this.#pause = PAUSE_MS
    return this.#deliver()
  }

  /** The person has signed out, or another one has signed in: the phone must not show messages for the previous person. */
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
          if (error.kind !== 'badResponse') break // later steps must not arrive before this one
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
   * Lets the phone show messages only once the server has registered this person: before, it may push those of another one.
   * After a restart of the app, the phone still allows messages if they were allowed before, even without a connection.
   */
  async #register(pause: number): Promise<void> {
    const error = await this.#attempt(async () => {
      const registrationId = await this.#service.getRegistrationID()
      // While the device waited for its id, the person may have signed out.
      if (!this.disposed) await this.#repository.registerDevice({ ...this.#sender, registrationId })
      // If the session has expired meanwhile, the phone shows no messages until the same person has signed in again.
      if (!this.disposed && !this.#isExpired()) this.#service.receive(true)
    })
    if (!error) return
    this.#registration = null
    if (this.#wasRefused) markTold(error) // one toast is enough: the person can't change the refusal
    this.#wasRefused ||= isRefusal(error)
    if (!isUnanswered(error) || this.disposed) return
    clearTimeout(this.#nextRegistration)
    this.#nextRegistration = setTimeout(() => {
      this.#registration ??= this.#register(Math.min(pause * 2, LONGEST_PAUSE_MS))
    }, pause)
  }

  /** Returns the error with which the call failed, or `null`. */
  async #attempt(call: () => Promise<void>): Promise<unknown> {
    this.update({ isLoading: true, error: null })
    try {
      await call()
      this.update({ isLoading: false })
      return null
    } catch (error) {
      if (error instanceof TransportFailure) markTold(error) // without a connection, the page itself says so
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
