import { Navigator } from '@/core/navigation/navigator'
import { matcher } from '@/core/navigation/route'
import type { Target } from '@/core/navigation/stack'
import { UIHelpers } from '@/core/services/ui_helpers'
import { provider, valueProvider } from '@/core/state/provider'
import { routes } from '@/presentation/routes'
import { authProvider } from '@/session/auth_provider'
import { isSamePerson } from '@/session/user_entity'

import { locationForLink, redirectLogic } from './route_guard'

const START = routes.splash.at()
const MOST_REDIRECTS = 5
/** In ms. This toast shows while a new page opens, so people need more time to read it. */
const LONG_TOAST = { duration: 6000 }

/** The location that the app was opened with, kept until the account is known and the guard can decide about it. */
export const wantedLocationProvider = valueProvider<string | null>(null)

/** The name of the page that opens for a location that no route matches. */
const ERROR_ROUTE = 'error'

/** The only navigator of the app. Code outside the pages uses it, too. */
export const routerProvider = provider((ref) => {
  const match = matcher(routes)

  const redirect = (location: string): string | null => {
    const account = ref.scope.read(authProvider)
    const next = redirectLogic(account, location)
    const wanted = ref.scope.read(wantedLocationProvider)
    if (location !== START || !next || !wanted) return next
    ref.scope.set(wantedLocationProvider, null)
    return locationForLink(account.user, wanted) ?? next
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
  /** After a session has expired: lets the person sign in, and then go on where they were. */
  const waitForPerson = async (isRegistered: boolean) => {
    const location = navigator.redirection()
    // A person who left a sign-up unfinished doesn't know that they were signed in. They read this only if a page needs it.
    if (isRegistered || location !== null) UIHelpers.showError('登录已过期，请重新登录', LONG_TOAST)
    const isBack = location !== null && await navigator.interrupt(location)
    if (!isBack) ref.scope.read(authProvider.notifier).giveUp()
  }
  ref.listen(authProvider, ({ user, awaited }, before) => {
    // Another person has signed in: the pages that waited for the previous one are closed.
    if (before.awaited && !awaited && !isSamePerson(before.awaited, user)) navigator.giveUp()
    // In a later task, so that a page can sign out and then go where it wants.
    setTimeout(() => {
      if (awaited && !before.awaited) return navigator.whenFree(() => void waitForPerson(awaited.registerStatus))
      const location = navigator.redirection()
      if (location !== null) navigator.go(location)
    })
  })
  navigator.go(START)
  return navigator
})
