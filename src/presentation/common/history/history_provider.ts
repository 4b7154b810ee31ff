import { PagedList } from '@/core/state/paged_list'
import { notifierProvider, type Provider } from '@/core/state/provider'
import { everything, type HistoryFilter } from '@/data/share/order/history_records'

type Load<Item, Repository> =
  (repository: Repository, page: number, filter: HistoryFilter) => Promise<{ items: Item[]; hasMore: boolean }>

/** The list behind one opening of a `HistoryPage`. */
export const historyProvider = <Item, Repository>(
  from: Provider<Repository>, load: Load<Item, Repository>, keyOf: (item: Item) => string | number,
) => notifierProvider((ref) => {
  const repository = ref.watch(from)
  return new PagedList<Item, HistoryFilter>({
    load: (page, filter) => load(repository, page, filter), keyOf, filter: everything,
  })
}, { autoDispose: true })
