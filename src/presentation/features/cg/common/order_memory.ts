import type { LocalStorageService } from '@/core/storage/local_storage_service'
import { provider } from '@/core/state/provider'
import { storageServiceProvider, uuidProvider } from '@/session/auth_provider'

interface Known {
  /** The start of the order was sent, and the app doesn't know yet whether it has worked. */
  readonly isStarting?: boolean
  /** The task for which the caregiver is on the way. */
  readonly trip?: number
  /** The task whose completion was sent, while the app doesn't know yet whether it has worked. */
  readonly task?: number
  /** The last known task is done, and the app hasn't seen yet whether the order has ended. */
  readonly isEnding?: boolean
  /** The fees that wait for consent, or for their receipts: also once the order is over. */
  readonly fee?: readonly number[]
  /** The changes of service that wait for consent. */
  readonly conversion?: readonly number[]
  /** What was asked for last, while the server hasn't answered that request. */
  readonly unanswered?: 'fee' | 'conversion'
}

const isEmpty = (value: unknown) => Array.isArray(value) && value.length === 0

/**
 * What only this phone knows of an order that a caregiver carries out. It outlives the app, which a phone may end while
 * the map or the camera is open, and holds nothing but ids.
 */
export class OrderMemory {
  readonly #store: LocalStorageService
  readonly #key: string
  readonly #told = new Set<string>()
  #isOver = false
  #last: Promise<unknown> = Promise.resolve()

  constructor(store: LocalStorageService, uuid: string, orderId: number) {
    this.#store = store
    this.#key = `running_order_${uuid}_${orderId}`
  }

  read(): Promise<Known> {
    return this.#inTurn(() => this.#stored())
  }

  /**
   * Calls `tell` once for each step while the app runs, so that the care receiver hears of it once. Several pages of the
   * same order may see the step, since a page that was left still looks at the order.
   */
  once(step: string, tell: () => void): void {
    if (this.#told.has(step)) return
    this.#told.add(step)
    tell()
  }

  /** Never fails. If the phone can't store anything, the changes are known until the app ends. */
  keep(changes: Known): Promise<void> {
    return this.#inTurn(async () => {
      const known = { ...await this.#stored(), ...changes }
      const text = JSON.stringify(this.#isOver ? { fee: known.fee } : known, (_, value) => (isEmpty(value) ? undefined : value))
      await (text === '{}' ? this.#store.remove(this.#key) : this.#store.setString(this.#key, text))
    })
  }

  /** The order is over. From now on, `keep` only stores fees, whatever else it is given. */
  end(): Promise<void> {
    this.#isOver = true
    return this.keep({})
  }

  async #stored(): Promise<Known> {
    try {
      return JSON.parse(await this.#store.getString(this.#key) ?? '{}') as Known
    } catch {
      return {}
    }
  }

  /** Does one thing after the other, so that two changes at the same time don't undo each other. */
  #inTurn<T>(work: () => Promise<T>): Promise<T> {
    const mine = this.#last.then(work)
    this.#last = mine
    return mine
  }
}

/** By order id. */
export const orderMemoryProvider = provider.family((ref, orderId: number) =>
  new OrderMemory(ref.read(storageServiceProvider), ref.watch(uuidProvider), orderId))
