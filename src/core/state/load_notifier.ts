import { isGivenUp, isRefusal } from '@/core/network/app_exception'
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
  readonly #call: (isWanted: () => boolean) => Promise<T>
  readonly #isLent: boolean
  readonly #latest = new Latest()

  /**
   * `call` looks up its repository each time: that changes with the person who is signed in. `isWanted` tells it whether
   * its answer still counts. What is `isLent` by somebody else is gone as soon as the server refuses it.
   */
  constructor(call: (isWanted: () => boolean) => Promise<T>, { isLent = false } = {}) {
    super({ data: null, error: null, state: 'idle' })
    this.#call = call
    this.#isLent = isLent
  }

  /**
   * Never fails: how it ended stands in the state, for the page to draw. Where no page does, a `toast` tells of a failure.
   * Of loads that overlap, the last one counts.
   */
  async load({ toast = false } = {}): Promise<void> {
    const isWanted = this.#latest.start()
    this.update({ error: null, state: 'loading' })
    try {
      const data = await this.#call(isWanted)
      if (isWanted()) this.update({ data, state: 'success' })
    } catch (error) {
      QLogger.e(`加载失败: ${nameOf(error)}`)
      if (!isWanted() || !toast) markTold(error)
      if (!isWanted()) return
      if (isGivenUp(error)) this.update({ state: this.state.data === null ? 'idle' : 'success' })
      else {
        const data = this.#isLent && isRefusal(error) ? null : this.state.data
        this.update({ data, error: sentenceOf(error), state: 'error' })
      }
    }
  }
}

/** For an answer that may bring nothing: what was known stays then, and before anything was, `empty` stands for it. */
export function loadOrEmpty<T>(call: () => Promise<T | null>, empty: T): LoadNotifier<T> {
  const notifier: LoadNotifier<T> = new LoadNotifier(async () => await call() ?? notifier.state.data ?? empty)
  return notifier
}
