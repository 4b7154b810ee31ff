import type { ComponentType } from 'react'

import type { RouteArgs, RouteName } from '@/presentation/routes'

/** A page whose code is its own chunk. */
export interface LazyPage<Args = object> {
  /** Once its code has come; from then on it is drawn at once. */
  readonly Page?: ComponentType<Args>
  /** Fetches the code, if need be ahead of time. After a failure, the next call tries again. */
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
