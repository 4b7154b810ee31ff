import type { LocalStorageService } from '@/core/storage/local_storage_service'

interface Known {
  /** The task for which the caregiver is on the way. */
  readonly trip?: number
  /** The fee that waits for consent, or for its receipts. */
  readonly fee?: number
  /** The change of service that waits for consent. */
  readonly conversion?: number
  /** Which of the two was asked for last, while there is no answer. */
  readonly unanswered?: 'fee' | 'conversion'
}

/**
 * What only this phone knows of a running order. It outlives the app, which a phone may end while the map or the camera
 * is open, and holds nothing but ids.
 */
export class OrderMemory {
  readonly #store: LocalStorageService
  readonly #key: string

  constructor(store: LocalStorageService, uuid: string, orderId: number) {
    this.#store = store
    this.#key = `running_order_${uuid}_${orderId}`
  }

  async read(): Promise<Known> {
    try {
      return JSON.parse(await this.#store.getString(this.#key) ?? '{}') as Known
    } catch {
      return {}
    }
  }

  /** A phone that keeps nothing still works until the app ends. */
  async keep(changes: Known): Promise<void> {
    await this.#store.setString(this.#key, JSON.stringify({ ...await this.read(), ...changes })).catch(() => {})
  }

  async forget(): Promise<void> {
    await this.#store.remove(this.#key).catch(() => {})
  }
}
