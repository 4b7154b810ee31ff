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
  readonly #isShared: boolean
  readonly #latest = new Latest()

  /**
   * `isWanted` tells `call` whether its answer still counts. `isShared`: another person shares this data. Once the server
   * refuses to send it, what was loaded before is thrown away.
   */
  constructor(call: (isWanted: () => boolean) => Promise<T>, { isShared = false } = {}) {
    super({ data: null, error: null, state: 'idle' })
    this.#call = call
    this.#isShared = isShared
  }

  /**
   * Never throws: the state tells how the load ended, for the page to draw. `toast` is for loads that no page draws: then
   * the toast of the failed request is shown. Of loads that overlap, only the last one counts.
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
        const data = this.#isShared && isRefusal(error) ? null : this.state.data
        this.update({ data, error: sentenceOf(error), state: 'error' })
      }
    }
  }
}

/** For a server that may answer without data: then the last data stays, or `empty` if there is none yet. */
export function loadOrEmpty<T>(call: () => Promise<T | null>, empty: T): LoadNotifier<T> {
  const notifier: LoadNotifier<T> = new LoadNotifier(async () => await call() ?? notifier.state.data ?? empty)
  return notifier
}
