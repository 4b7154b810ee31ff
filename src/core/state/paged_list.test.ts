import { beforeEach, expect, it } from 'vitest'

import { AppException } from '@/core/network/app_exception'
import { currentAppOverlay } from '@/core/services/ui_helpers'

import { PagedList } from './paged_list'

interface Order { id: number | null }

const orders = (...ids: (number | null)[]): Order[] => ids.map((id) => ({ id }))

/** Every call waits until the test answers it. */
const asked: { page: number; filter: string; answer: (ids: (number | null)[], hasMore?: boolean) => Promise<void>; refuse: () => Promise<void> }[] = []

const settled = () => new Promise<void>((done) => { setTimeout(done) })

const newList = () => new PagedList<Order, string>({
  keyOf: ({ id }) => id,
  filter: 'all',
  load: (page, filter) => new Promise((resolve, reject) => {
    asked.push({
      page, filter,
      answer: (ids, hasMore = false) => (resolve({ items: orders(...ids), hasMore }), settled()),
      refuse: () => (reject(new AppException('系统维护中')), settled()),
    })
  }),
})

let list = newList()
const shown = () => list.state.items.map(({ id }) => id)

beforeEach(() => {
  asked.length = 0
  list = newList()
})

/** Loads page 1 of several. */
async function begin(...ids: number[]) {
  void list.refresh()
  await asked.at(-1)!.answer(ids, true)
}

it('adds page after page until there is no more, and asks for one at a time', async () => {
  await begin(9, 8)
  void list.loadMore()
  void list.loadMore()
  expect(asked.map(({ page }) => page)).toEqual([1, 2])
  // Order 8 moved to the second page, because a new one came in at the top.
  await asked[1]!.answer([8, 7, null, null], true)
  expect(shown()).toEqual([9, 8, 7, null, null])
  void list.loadMore()
  await asked[2]!.answer([], true)
  void list.loadMore()
  expect(asked).toHaveLength(3)
  expect(list.state).toMatchObject({ page: 3, hasMore: false })
})

it('ends when as many have come as there are, also in pages that aren\'t full', async () => {
  const pages = [[9, 8, 7], [7, 6], [5]].map((ids) => ({ items: orders(...ids), total: 6 }))
  const list = new PagedList<Order>({ keyOf: ({ id }) => id, filter: null, load: async (page) => pages[page - 1]! })
  const hasMore: boolean[] = []
  for (const load of ['refresh', 'loadMore', 'reread', 'loadMore'] as const) {
    await list[load]()
    hasMore.push(list.state.hasMore)
  }
  expect(hasMore).toEqual([true, true, true, false])
  expect(list.state.items.map(({ id }) => id)).toEqual([9, 8, 7, 6, 5])
})

it('drops an answer when a newer one is wanted', async () => {
  await begin(9, 8)
  void list.loadMore()
  void list.refresh()
  void list.loadMore() // does nothing: the list whose second page this would be is being replaced
  void list.refresh()
  expect(asked.map(({ page }) => page)).toEqual([1, 2, 1, 1])
  await asked[3]!.answer([10, 9], true)
  await asked[1]!.answer([7])
  await asked[2]!.refuse()
  expect(shown()).toEqual([10, 9])
  expect(list.state).toMatchObject({ page: 1, hasMore: true, state: 'success', moreState: 'idle' })
})

it('keeps everything when a load fails, and can try again', async () => {
  await begin(9, 8)
  void list.loadMore()
  await asked[1]!.refuse()
  expect(list.state).toMatchObject({ page: 1, hasMore: true, state: 'success', moreState: 'error' })
  void list.loadMore()
  await asked[2]!.answer([7], true)
  void list.refresh()
  await asked[3]!.refuse()
  expect(shown()).toEqual([9, 8, 7])
  expect(list.state).toMatchObject({ page: 2, hasMore: true, state: 'error', error: '系统维护中' })
  expect(currentAppOverlay().toast.text).toBe('系统维护中')
  void list.loadMore()
  expect(asked.at(-1)!.page).toBe(3)
})

it('reads again in place what is there, and drops what the server no longer sends', async () => {
  await begin(9, 8)
  void list.loadMore()
  await asked[1]!.answer([7, 6], true)
  void list.loadMore()
  void list.reread()
  expect(asked.slice(3).map(({ page }) => page), 'with the page that was on its way').toEqual([1, 2, 3])
  await asked[2]!.answer([5])
  await asked[5]!.answer([6, 5])
  await asked[3]!.answer([10, 9], true)
  expect(shown()).toEqual([9, 8, 7, 6])
  await asked[4]!.answer([7, 6], true)
  expect(shown()).toEqual([10, 9, 7, 6, 5])
  expect(list.state).toMatchObject({ page: 3, hasMore: false, state: 'success', moreState: 'idle' })

  const { id } = currentAppOverlay().toast
  void list.reread()
  await asked[6]!.refuse()
  expect(shown()).toEqual([10, 9, 7, 6, 5])
  expect(currentAppOverlay().toast.id).toBe(id)
})

it('never takes a failure for an empty list', async () => {
  void list.refresh()
  await asked[0]!.answer([])
  expect(list.state).toMatchObject({ page: 1, state: 'success' })
  void list.refresh()
  await asked[1]!.refuse()
  expect(list.state).toMatchObject({ page: 0, state: 'error' })
})

it('shows nothing of one filter under another, and says nothing once it is closed', async () => {
  await begin(9, 8)
  void list.setFilter('all')
  expect(asked).toHaveLength(1)
  void list.refresh()
  void list.setFilter('open')
  expect(list.state).toMatchObject({ items: [], page: 0, hasMore: false, state: 'loading' })
  await asked[1]!.answer([9, 8], true)
  await asked[2]!.answer([3])
  expect(asked[2]).toMatchObject({ page: 1, filter: 'open' })
  expect(shown()).toEqual([3])

  const { id } = currentAppOverlay().toast
  void list.refresh()
  list.dispose()
  await asked[3]!.refuse()
  expect(currentAppOverlay().toast.id).toBe(id)
})
