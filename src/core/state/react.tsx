import { createContext, use, useEffectEvent, useLayoutEffect, useMemo, useSyncExternalStore } from 'react'

import { same } from '@/core/utils/same'

import type { AnyNotifier, Listener, NotifierProvider, Provider } from './provider'
import type { Scope } from './scope'

export const ScopeContext = createContext<Scope | null>(null)

export function useScope(): Scope {
  const scope = use(ScopeContext)
  if (!scope) throw new Error('no scope above this component')
  return scope
}

/** The provider's value, or what `select` takes of it. The component is drawn anew only when that changes by value. */
export function useWatch<T>(provider: Provider<T>): T
export function useWatch<T, S>(provider: Provider<T>, select: (value: T) => S): S
export function useWatch<T>(provider: Provider<T>, select?: (value: T) => unknown): unknown {
  const scope = useScope()
  const subscribe = useMemo(() => (changed: () => void) => scope.listen(provider, changed), [scope, provider])
  const current = useMemo(() => {
    let from: T | undefined
    let last: unknown
    return () => {
      const value = scope.read(provider)
      if (from === value && last !== undefined) return last // a selection may make a new object each time
      const next = select ? select(value) : value
      if (!same(last, next)) last = next
      from = value
      return last
    }
  }, [scope, provider, select])
  return useSyncExternalStore(subscribe, current)
}

/** The notifier behind a provider, for its operations. */
export function useNotifier<N extends AnyNotifier>(provider: NotifierProvider<N>): N {
  return useWatch(provider.notifier)
}

/** Calls the listener for every single change, also for those that follow each other too fast to be drawn. */
export function useListen<T>(provider: Provider<T>, listener: Listener<T>): void {
  const scope = useScope()
  const heard = useEffectEvent(listener)
  useLayoutEffect(() => scope.listen(provider, (next, previous) => heard(next, previous)), [scope, provider])
}
