import type { SetStateAction } from 'react'

import { type ValueProvider, valueProvider } from '@/core/state/provider'
import { useScope, useWatch } from '@/core/state/react'
import { uuidProvider } from '@/session/auth_provider'

import type { Held } from './use_form'

/**
 * Something that a person fills in on a way of several pages. It stays while the app runs, so that going back loses
 * nothing, and is gone for the next person.
 */
export const draft = <T>(initial: T): ValueProvider<T> => ({
  ...valueProvider(initial),
  build: ({ watch }) => {
    watch(uuidProvider)
    return initial
  },
})

const isChange = <T>(next: SetStateAction<T>): next is (value: T) => T => typeof next === 'function'

/** Like `useState`. */
export function useDraft<T>(provider: ValueProvider<T>): Held<T> {
  const scope = useScope()
  return [
    useWatch(provider),
    (next: SetStateAction<T>) => scope.set(provider, isChange(next) ? next(scope.read(provider)) : next),
  ]
}
