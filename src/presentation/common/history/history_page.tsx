import type { ReactNode } from 'react'

import { usePage, useSeenAgain } from '@/core/navigation/page'
import type { PagedList } from '@/core/state/paged_list'
import type { NotifierProvider } from '@/core/state/provider'
import { useNotifier, useWatch } from '@/core/state/react'
import { TextButton } from '@/core/widgets/buttons/text_button'
import { Notice } from '@/core/widgets/notice/notice'
import { PagedListView } from '@/core/widgets/paged_list/paged_list_view'
import { everything, type HistoryFilter } from '@/data/share/order/history_records'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'
import SearchOff from '~icons/material-symbols/search-off-rounded'
import Tune from '~icons/material-symbols/tune-rounded'

import { chooseFilter } from './filter_sheet'
import type { servicesProvider } from './history_provider'

interface Props<Item> {
  title: string
  timeTitle: string
  /** What the page says when the list is empty. */
  empty: string
  /** Such as "下单", below an empty list. */
  firstEntryButton?: readonly [text: string, go: () => void]
  list: NotifierProvider<PagedList<Item, HistoryFilter>>
  services: ReturnType<typeof servicesProvider>
  children: (item: Item) => ReactNode
}

/** All orders or all bills of a person, which can be filtered by service and time. */
export function HistoryPage<Item>({ title, timeTitle, empty, list, firstEntryButton, services, children }: Props<Item>) {
  const page = usePage()
  const notifier = useNotifier(list)
  useNotifier(services) // keeps the services for the next time that the person opens the filter
  const isNarrowed = useWatch(list, ({ filter }) => filter.serviceType !== everything.serviceType || filter.time !== everything.time)
  const [action, onAction] = isNarrowed
    ? ['查看全部', () => void notifier.setFilter(everything)] as const
    : firstEntryButton ?? []
  useSeenAgain(() => notifier.reread())
  const narrow = async () => {
    const filter = await chooseFilter(page, { filter: notifier.state.filter, services, timeTitle })
    if (filter) await notifier.setFilter(filter)
  }
  return (
    <QVScaffold
      title={title}
      scrollable={false}
      actions={<TextButton onPressed={() => void narrow()}><Tune aria-hidden />筛选</TextButton>}
    >
      <PagedListView list={list} empty={<Notice icon={SearchOff} action={action} onAction={onAction}>{empty}</Notice>}>{children}</PagedListView>
    </QVScaffold>
  )
}
