import { Suspense, useState } from 'react'

import styles from './app.module.css'
import { PageBoundary } from './page_boundary'
import type { LazyPage } from './router/lazy_page'

/** Draws a page on its ground while its code is on the way, and offers another try when it does not come. */
export function LazyView<Args extends object>({ page: { Page, forgetFailure }, args }: { page: LazyPage<Args>; args: Args }) {
  useState(forgetFailure) // whoever opens it again has a new try
  return (
    <PageBoundary onRetry={forgetFailure}>
      <Suspense fallback={<div className={styles.coming} />}>
        <Page {...args} />
      </Suspense>
    </PageBoundary>
  )
}
