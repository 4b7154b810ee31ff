import { isGivenUp } from '@/core/network/app_exception'
import { markTold, sentenceOf, tellFailure } from '@/core/network/tell_failure'
import { nameOf, QLogger } from '@/core/services/q_logger'
import { same } from '@/core/utils/same'
import type { RequestState } from '@/domain/request_state'

import { Latest, Notifier } from './notifier'

export interface PagedListState<Item, Filter = null> {
  readonly items: readonly Item[]
  /** The number of the last page that is loaded; 0 while nothing is known of the list. */
  readonly page: number
  readonly hasMore: boolean
  /** Where the load of the first page stands. */
  readonly state: RequestState
  /** Where the load of the next page stands. */
  readonly moreState: RequestState
  /** A sentence for the person who waits. */
  readonly error: string | null
  readonly filter: Filter
}

/** The server tells whether another page follows, or how many entries there are in all. */
export type ListPage<Item> = { readonly items: readonly Item[] } & ({ readonly hasMore: boolean } | { readonly total: number })

interface Source<Item, Filter> {
  /** Pages count from 1. */
  load: (page: number, filter: Filter) => Promise<ListPage<Item>>
  /** The id of an item; `null` for an item without one. */
  keyOf: (item: Item) => string | number | null
  filter: Filter
}

/**
 * A list that the server sends in pages. Its operations never throw: the state tells how they ended. Entries stay until
 * newer ones have arrived. An answer is dropped when a newer load has started or the list is no longer used.
 */
export class PagedList<Item, Filter = null> extends Notifier<PagedListState<Item, Filter>> {
  readonly keyOf: Source<Item, Filter>['keyOf']
  readonly #load: Source<Item, Filter>['load']
  readonly #latest = new Latest()
  /** How many entries have come, repeated ones included: the server's `total` counts in the same way. */
  #count = 0

  constructor({ load, keyOf, filter }: Source<Item, Filter>) {
    super({ items: [], page: 0, hasMore: false, state: 'idle', moreState: 'idle', error: null, filter })
    this.#load = load
    this.keyOf = keyOf
  }

  /** Begins again at the first page. */
  async refresh(): Promise<void> {
    const isWanted = this.#latest.start()
    this.update({ state: 'loading', moreState: 'idle', error: null })
    try {
      const first = await this.#load(1, this.state.filter)
      if (isWanted()) this.update({ items: first.items, hasMore: this.#hasMore([first]), page: 1, state: 'success' })
    } catch (error) {
      const isEmpty = this.state.items.length === 0
      // An empty list shows the failure in its own place, so no toast has to tell of it.
      if (!isWanted() || isEmpty) markTold(error)
      if (!isWanted()) return
      if (isGivenUp(error)) return this.update({ state: this.state.page ? 'success' : 'idle' })
      QLogger.e(`加载列表失败: ${nameOf(error)}`)
      this.update({ state: 'error', error: sentenceOf(error), page: isEmpty ? 0 : this.state.page })
      tellFailure(error)
    }
  }

  /** Adds the next page, if there is one. */
  async loadMore(): Promise<void> {
    const { hasMore, state, moreState, page, filter } = this.state
    if (!hasMore || state === 'loading' || moreState === 'loading') return
    const isWanted = this.#latest.start()
    this.update({ moreState: 'loading' })
    try {
      const next = await this.#load(page + 1, filter)
      if (!isWanted()) return
      const items = this.#joined(this.state.items, next)
      this.update({ items, hasMore: this.#hasMore([next], this.#count), page: page + 1, moreState: 'success' })
    } catch (error) {
      markTold(error) // the end of the list shows the failure
      if (!isWanted()) return
      QLogger.e(`加载更多失败: ${nameOf(error)}`)
      this.update({ moreState: isGivenUp(error) ? 'idle' : 'error' })
    }
  }

  /**
   * Reads all loaded pages again without showing it, so that the list stays where it was. Entries that the server no longer
   * sends disappear. After a failure everything stays.
   */
  async reread(): Promise<void> {
    const { state, moreState, page, filter } = this.state
    if (state === 'loading' || page === 0) return
    const isWanted = this.#latest.start()
    const last = moreState === 'loading' ? page + 1 : page // with the page that is being loaded
    const readUnseen = (page: number) => this.#load(page, filter).catch((error: unknown) => {
      markTold(error)
      throw error
    })
    try {
      const pages = await Promise.all(Array.from({ length: last }, (_, index) => readUnseen(index + 1)))
      if (!isWanted()) return
      const items = pages.reduce<readonly Item[]>((items, next) => this.#joined(items, next), [])
      this.update({ items, hasMore: this.#hasMore(pages), page: last, state: 'success', moreState: 'idle', error: null })
    } catch {
      if (isWanted() && last > page) this.update({ moreState: 'error' })
    }
  }

  /** Another filter makes another list: the entries under the old filter disappear at once. */
  async setFilter(filter: Filter): Promise<void> {
    if (same(filter, this.state.filter)) return
    this.update({ filter, items: [], page: 0, hasMore: false })
    await this.refresh()
  }

  /** A page without entries is the last one, whatever the server counts. */
  #hasMore(pages: readonly ListPage<Item>[], before = 0): boolean {
    const last = pages.at(-1)!
    this.#count = pages.reduce((count, { items }) => count + items.length, before)
    return last.items.length > 0 && ('total' in last ? this.#count < last.total : last.hasMore)
  }

  /** New entries at the top push older ones down to the next page, which then repeats them: each is added only once. */
  #joined(items: readonly Item[], next: ListPage<Item>): readonly Item[] {
    const known = new Set(items.map(this.keyOf))
    return [...items, ...next.items.filter((item) => this.keyOf(item) === null || !known.has(this.keyOf(item)))]
  }

  protected override onDispose(): void {
    this.#latest.cancel()
  }
}
