import { type ComponentType, use } from 'react'

import type { RouteArgs, RouteName } from '@/presentation/routes'

/** A page whose code is its own chunk. Once loaded, it is drawn at once instead of a moment later. */
export interface LazyPage<Args = object> {
  readonly Page: ComponentType<Args>
  /** Fetches the code ahead of time. */
  readonly load: () => Promise<unknown>
  /** After a failure, the next drawing asks for the code again. */
  readonly forgetFailure: () => void
}

/** Pages by the names of their routes. */
export type Pages = { readonly [Name in RouteName]?: LazyPage<RouteArgs<Name>> }

export function lazyPage<Args extends object>(fetchPage: () => Promise<ComponentType<Args>>): LazyPage<Args> {
  let loading: Promise<ComponentType<Args>> | null = null
  let hasFailed = false
  const load = () => {
    if (loading) return loading
    const started = fetchPage()
    // React takes the value of a promise that says so without waiting for it.
    started.then((value) => Object.assign(started, { status: 'fulfilled', value }), () => { hasFailed = true })
    return (loading = started)
  }
  function Page(args: Args) {
    'use no memo' // what `load` gives changes without React's knowledge
    const Loaded = use(load())
    return <Loaded {...args} />
  }
  const forgetFailure = () => {
    if (hasFailed) loading = null
    hasFailed = false
  }
  return { Page, load, forgetFailure }
}
