import type { SetStateAction } from 'react'

import { provider, type ProviderScope, type ValueProvider, valueProvider } from '@/core/state/provider'
import { useScope, useWatch } from '@/core/state/react'
import { uuidProvider } from '@/session/auth_provider'

import type { StateAndSetter } from './use_form'

let lastPerson = ''
/** Signing out changes nothing here, since the same person may sign in again. */
const personProvider = provider(({ watch }) => (lastPerson = watch(uuidProvider) || lastPerson))
const waysDone = valueProvider(0)

/**
 * What a person fills in on a way of several pages, such as signing up. It stays when they go back, and is gone when they
 * have finished the way, when another person signs in, or when the app ends.
 */
export const draft = <T>(initial: T): ValueProvider<T> => ({
  ...valueProvider(initial),
  build: ({ watch }) => {
    watch(personProvider)
    watch(waysDone)
    return initial
  },
})

/** For the last step of a way, once the server has everything. */
export const endDrafts = (scope: ProviderScope): void => scope.set(waysDone, scope.read(waysDone) + 1)

const isChange = <T>(next: SetStateAction<T>): next is (value: T) => T => typeof next === 'function'

/** Like `useState`. */
export function useDraft<T>(provider: ValueProvider<T>): StateAndSetter<T> {
  const scope = useScope()
  return [
    useWatch(provider),
    (next: SetStateAction<T>) => scope.set(provider, isChange(next) ? next(scope.read(provider)) : next),
  ]
}
