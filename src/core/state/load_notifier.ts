import { markTold, sentenceOf } from '@/core/network/tell_failure'
import { nameOf, QLogger } from '@/core/services/q_logger'
import type { RequestState } from '@/domain/request_state'

import { Latest, Notifier } from './notifier'

export interface Loaded<T> {
  /** The last answer; it stays while a new load runs, and when that fails. */
  readonly data: T | null
  /** A sentence for the person who waits. */
  readonly error: string | null
  readonly state: RequestState
}

/** Keeps one answer of a server, which can be asked for again. */
export class LoadNotifier<T> extends Notifier<Loaded<T>> {
  readonly #call: () => Promise<T>
  readonly #latest = new Latest()

  /** `call` looks up its repository each time: that changes with the person who is signed in. */
  constructor(call: () => Promise<T>) {
    super({ data: null, error: null, state: 'idle' })
    this.#call = call
  }

  /**
   * Never fails: how it ended stands in the state. Of loads that overlap, the last one counts. With nothing to show, the
   * page draws the failure in that place; where it doesn't (`isDrawn: false`), or has something older, a toast tells.
   */
  async load({ isDrawn = true } = {}): Promise<void> {
    const isWanted = this.#latest.start()
    this.update({ error: null, state: 'loading' })
    try {
      const data = await this.#call()
      if (isWanted()) this.update({ data, state: 'success' })
    } catch (error) {
      QLogger.e(`加载失败: ${nameOf(error)}`)
      if (!isWanted() || (isDrawn && this.state.data === null)) markTold(error)
      if (isWanted()) this.update({ error: sentenceOf(error), state: 'error' })
    }
  }
}
