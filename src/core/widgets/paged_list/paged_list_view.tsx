import { type ComponentType, type ReactNode, useEffect, useEffectEvent } from 'react'

import { usePage } from '@/core/navigation/page'
import type { PagedList } from '@/core/state/paged_list'
import type { NotifierProvider } from '@/core/state/provider'
import { useNotifier, useWatch } from '@/core/state/react'
import { TextButton } from '@/core/widgets/buttons/text_button'
import { keyed } from '@/core/widgets/keyed'
import { Coming } from '@/core/widgets/notice/coming'
import { LoadFailure } from '@/core/widgets/notice/notice'
import { Refreshable } from '@/core/widgets/refreshable/refreshable'
import { Spinner } from '@/core/widgets/spinner'

import { NextPage } from './next_page'
import styles from './paged_list_view.module.css'

interface Props<Item, Filter> {
  list: NotifierProvider<PagedList<Item, Filter>>
  /** Draws one entry. */
  children: (item: Item) => ReactNode
  /** Shown when the list has no entries. */
  empty: ReactNode
  /** Shown when nothing could be loaded. */
  Failure?: ComponentType<{ error: string | null; onRetry: () => void }>
  /** Refreshes the list together with what belongs to it. */
  onRefresh?: () => Promise<unknown>
}

/**
 * Fills its place with a list and scrolls. It loads the list if that has not been done yet, the next page before people
 * reach the end, and everything anew when they pull the list down. For a mouse and a screen reader there is a button.
 */
export function PagedListView<Item, Filter>({
  list, children, empty, Failure = LoadFailure, onRefresh,
}: Props<Item, Filter>) {
  const owner = usePage()
  const notifier = useNotifier(list)
  const { items, page, hasMore, state, moreState, error } = useWatch(list)
  const refresh = () => void owner.load(onRefresh ?? (() => notifier.refresh()))
  const loadMore = () => void owner.load(() => notifier.loadMore())
  const begin = useEffectEvent(refresh)

  useEffect(() => {
    if (notifier.state.state === 'idle') begin()
  }, [notifier])

  return (
    <Refreshable isBusy={state === 'loading' && page > 0} onRefresh={refresh}>
      {items.length > 0 && (
        <ul className={styles.rows}>
          {keyed(items, notifier.keyOf).map(([key, item]) => <Row key={key} item={item} draw={children} />)}
        </ul>
      )}
      {items.length === 0 && (state === 'error'
        ? <Failure error={error} onRetry={refresh} />
        : page > 0 ? empty : <Coming />)}
      {hasMore && state !== 'loading' && <NextPage key={page} onNear={loadMore} />}
      {page > 0 && (
        <div className={styles.end}>
          {moreState === 'loading' && <Spinner label="加载中" />}
          {moreState === 'error' && <TextButton onPressed={loadMore}>加载失败，点击重试</TextButton>}
          {page > 1 && !hasMore && '没有更多了'}
        </div>
      )}
    </Refreshable>
  )
}

/** A component of its own, so that a new page leaves the rows before it untouched. */
function Row<Item>({ item, draw }: { item: Item; draw: (item: Item) => ReactNode }) {
  return <li className={styles.row}>{draw(item)}</li>
}
