import type { ComponentType } from 'react'

import type { RouteArgs, RouteName } from '@/presentation/routes'

/** A page whose code is a file of its own, which loads when it is needed. */
export interface LazyPage<Args = object> {
  /** Absent until the code is loaded. From then on, the page is drawn at once. */
  readonly Page?: ComponentType<Args>
  /** Loads the code. It may be called before the page opens. After a failure, the next call tries again. */
  load(): Promise<ComponentType<Args>>
}

/** Pages by the names of their routes. */
export type Pages = { readonly [Name in RouteName]?: LazyPage<RouteArgs<Name>> }

export function lazyPage<Args extends object>(fetchPage: () => Promise<ComponentType<Args>>): LazyPage<Args> {
  let loading: Promise<ComponentType<Args>> | null = null
  const page: { Page?: ComponentType<Args>; load: LazyPage<Args>['load'] } = {
    load: () => loading ??= fetchPage().then((Page) => (page.Page = Page), (error: unknown) => {
      loading = null
      throw error
    }),
  }
  return page
}
