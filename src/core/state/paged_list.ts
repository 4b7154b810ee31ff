import { isGivenUp } from '@/core/network/app_exception'
import { markTold, sentenceOf, tellFailure } from '@/core/network/tell_failure'
import { nameOf, QLogger } from '@/core/services/q_logger'
import { same } from '@/core/utils/same'
import type { RequestState } from '@/domain/request_state'

import { Latest, Notifier } from './notifier'

export interface PagedListState<Item, Filter = null> {
  readonly items: readonly Item[]
  /** The last page among the items; 0 while nothing is known of the list. */
  readonly page: number
  readonly hasMore: boolean
  /** Where the load of the first page stands. */
  readonly state: RequestState
  /** The same of the page after the last. */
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
  /** What an item is known by; none for one that has no id. */
  keyOf: (item: Item) => string | number | null
  filter: Filter
}

/**
 * A list that the server hands out in pages. Its operations never fail: how they ended stands in the state. What is
 * there stays until something newer has arrived; an answer that nobody waits for any more is dropped.
 */
export class PagedList<Item, Filter = null> extends Notifier<PagedListState<Item, Filter>> {
  readonly keyOf: Source<Item, Filter>['keyOf']
  readonly #load: Source<Item, Filter>['load']
  readonly #latest = new Latest()
  /** Entries that have come, with those that came twice: they are what the server counts. */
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
      // An empty list says it in its own place.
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
      markTold(error) // the end of the list says it
      if (!isWanted()) return
      QLogger.e(`加载更多失败: ${nameOf(error)}`)
      this.update({ moreState: isGivenUp(error) ? 'idle' : 'error' })
    }
  }

  /**
   * Reads every page again that is there, unseen, so that the list stays where it was. What the server no longer sends
   * is gone; after a failure everything stays.
   */
  async reread(): Promise<void> {
    const { state, moreState, page, filter } = this.state
    if (state === 'loading' || page === 0) return
    const isWanted = this.#latest.start()
    const last = moreState === 'loading' ? page + 1 : page // with the one that was on its way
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

  /** Another filter makes another list: nothing of the old one is shown under it. */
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

  /** New entries at the top push others down to a page that comes later. */
  #joined(items: readonly Item[], next: ListPage<Item>): readonly Item[] {
    const known = new Set(items.map(this.keyOf))
    return [...items, ...next.items.filter((item) => this.keyOf(item) === null || !known.has(this.keyOf(item)))]
  }

  protected override onDispose(): void {
    this.#latest.cancel()
  }
}
