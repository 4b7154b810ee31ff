import { Navigator } from '@/core/navigation/navigator'
import { matcher } from '@/core/navigation/route'
import type { Target } from '@/core/navigation/stack'
import { provider, valueProvider } from '@/core/state/provider'
import { routes } from '@/presentation/routes'
import { authProvider } from '@/session/auth_provider'

import { redirectLogic } from './route_guard'

const START = routes.splash.at()
const MOST_REDIRECTS = 5

/** The location that the app was opened with, kept until the account is known and the guard can decide about it. */
export const wantedLocationProvider = valueProvider<string | null>(null)

/** Opened in place of a location that leads nowhere. */
export const ERROR_ROUTE = 'error'

/** The one navigator of the app, also for code outside the screens. */
export const routerProvider = provider((ref) => {
  const match = matcher(routes)

  const redirect = (location: string): string | null => {
    const next = redirectLogic(ref.scope.read(authProvider), location)
    const wanted = ref.scope.read(wantedLocationProvider)
    if (location !== START || !next || !wanted) return next
    ref.scope.set(wantedLocationProvider, null)
    return wanted
  }

  const resolve = (wanted: string): Target => {
    let location = wanted
    for (let redirects = 0; redirects <= MOST_REDIRECTS; redirects++) {
      const next = redirect(location)
      if (next !== null) {
        location = next
        continue
      }
      const found = match(location)
      return found ? { ...found, location, shell: routes[found.name].shell } : { name: ERROR_ROUTE, location, args: {} }
    }
    return { name: ERROR_ROUTE, location, args: {} }
  }

  const navigator = new Navigator(resolve, START)
  // In a later task: a page that signs out and then goes somewhere gets there.
  ref.listen(authProvider, () => void setTimeout(() => navigator.checkAgain()))
  navigator.go(START)
  return navigator
})
