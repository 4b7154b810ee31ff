import { type ReactNode, useEffect } from 'react'

import { usePage } from '@/core/navigation/page'
import type { LoadNotifier } from '@/core/state/load_notifier'
import type { NotifierProvider } from '@/core/state/provider'
import { useNotifier, useWatch } from '@/core/state/react'
import { TextButton } from '@/core/widgets/buttons/text_button'

import { Coming } from './coming'
import styles from './loaded_view.module.css'
import { LoadFailure } from './notice'

interface Props<T> {
  of: NotifierProvider<LoadNotifier<T>>
  /** Draws the data. It stays while it is loaded again, and when that fails. */
  children: (data: NonNullable<T>) => ReactNode
  /** Shown once the server has said that there is nothing. */
  empty?: ReactNode
  /** Shown during the first load. */
  coming?: ReactNode
}

const isEmptyList = (data: unknown) => Array.isArray(data) && data.length === 0

/** Draws one answer of a server: on its way, there, empty or failed. Each page that opens with it loads it anew. */
export function LoadedView<T>({ of, children, empty, coming }: Props<T>) {
  const page = usePage()
  const notifier = useNotifier(of)
  const { data, error, state } = useWatch(of)
  const load = () => void page.load(() => notifier.load())

  useEffect(() => {
    // The page's own effects run first: the page may load this together with other things.
    queueMicrotask(() => {
      if (notifier.state.state !== 'loading') void page.load(() => notifier.load())
    })
  }, [notifier, page])

  if (data !== null && data !== undefined) {
    return (
      <>
        {state === 'error' && (
          <div className={styles.outdated}>内容未能更新<TextButton onPressed={load}>重新加载</TextButton></div>
        )}
        {empty && isEmptyList(data) ? empty : children(data)}
      </>
    )
  }
  const hasNone = state === 'success'
  if (state === 'error' || (hasNone && !empty)) return <LoadFailure error={error ?? '没有收到数据'} onRetry={load} />
  return hasNone ? empty : coming ?? <Coming />
}
