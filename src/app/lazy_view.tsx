import { type ComponentType, type ReactNode, useLayoutEffect, useState } from 'react'

import styles from './app.module.css'
import { PageBoundary } from './page_boundary'
import type { LazyPage } from './router/lazy_page'

interface Props<Args> {
  page: LazyPage<Args>
  args: Args
  /** What is shown while the code is loading. */
  ground?: ReactNode
}

const empty = <div className={styles.coming} />

/** Draws a page as soon as its code is loaded. When loading fails, the person can try again. */
export const LazyView = <Args extends object>(props: Props<Args>) => <PageBoundary><Loaded {...props} /></PageBoundary>

/** Waits for the code without `Suspense`: with that, React would show the ground for 300 ms, however soon the code comes. */
function Loaded<Args extends object>({ page, args, ground = empty }: Props<Args>) {
  const [{ Page, error }, setCode] = useState<{ Page?: ComponentType<Args>; error?: unknown }>({ Page: page.Page })
  useLayoutEffect(() => {
    if (!Page) page.load().then((Page) => setCode({ Page }), (error: unknown) => setCode({ error }))
  }, [page, Page])
  if (error) throw error
  return Page ? <Page {...args} /> : ground
}
