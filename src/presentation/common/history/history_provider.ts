import { LoadNotifier } from '@/core/state/load_notifier'
import { type ListPage, PagedList } from '@/core/state/paged_list'
import { notifierProvider, type Provider } from '@/core/state/provider'
import { everything, type HistoryFilter, type ServiceKind } from '@/data/share/order/history_records'

type Load<Item, Repository> =
  (repository: Repository, page: number, filter: HistoryFilter) => Promise<ListPage<Item> | null>

interface Services {
  getServiceType(): Promise<ServiceKind[]>
}

/** The services by which people can filter a history. If the server doesn't answer, those known before stay, if any. */
export const servicesProvider = (from: Provider<Services>) => notifierProvider((ref) => {
  const repository = ref.watch(from)
  const kinds: LoadNotifier<ServiceKind[]> =
    new LoadNotifier(() => repository.getServiceType().catch(() => kinds.state.data ?? []))
  return kinds
}, { autoDispose: true })

/** The list behind one opening of a `HistoryPage`. */
export const historyProvider = <Item, Repository>(
  from: Provider<Repository>, load: Load<Item, Repository>, keyOf: (item: Item) => string | number,
) => notifierProvider((ref) => {
  const repository = ref.watch(from)
  return new PagedList<Item, HistoryFilter>({
    // Some servers answer without data where there is nothing.
    load: async (page, filter) => await load(repository, page, filter) ?? { items: [], hasMore: false },
    keyOf,
    filter: everything,
  })
}, { autoDispose: true })
