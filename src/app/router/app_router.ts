import { Navigator } from '@/core/navigation/navigator'
import { matcher } from '@/core/navigation/route'
import type { Target } from '@/core/navigation/stack'
import { UIHelpers } from '@/core/services/ui_helpers'
import { provider, valueProvider } from '@/core/state/provider'
import { routes } from '@/presentation/routes'
import { authProvider } from '@/session/auth_provider'
import { isSamePerson } from '@/session/user_entity'

import { followLink, redirectLogic } from './route_guard'

const START = routes.splash.at()
const MOST_REDIRECTS = 5
/** As long as a sentence takes to read on the page that opens with it. */
const NEWS = { duration: 6000 }

/** The location that the app was opened with, kept until the account is known and the guard can decide about it. */
export const wantedLocationProvider = valueProvider<string | null>(null)

/** Opened in place of a location that leads nowhere. */
const ERROR_ROUTE = 'error'

/** The one navigator of the app, also for code outside the screens. */
export const routerProvider = provider((ref) => {
  const match = matcher(routes)

  const redirect = (location: string): string | null => {
    const account = ref.scope.read(authProvider)
    const next = redirectLogic(account, location)
    const wanted = ref.scope.read(wantedLocationProvider)
    if (location !== START || !next || !wanted) return next
    ref.scope.set(wantedLocationProvider, null)
    return followLink(account.user, wanted) ?? next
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
  /** After an expired session, people sign in and go on where they were. */
  const waitForPerson = async (isRegistered: boolean) => {
    const location = navigator.redirection()
    // After leaving a sign-up unfinished, people don't know that they were signed in.
    if (isRegistered || location !== null) UIHelpers.showError('登录已过期，请重新登录', NEWS)
    const isBack = location !== null && await navigator.interrupt(location)
    if (!isBack) ref.scope.read(authProvider.notifier).giveUp()
  }
  ref.listen(authProvider, ({ user, awaited }, before) => {
    // Nobody finds the pages of somebody else.
    if (before.awaited && !awaited && !isSamePerson(before.awaited, user)) navigator.giveUp()
    // In a later task: a page that signs out and then goes somewhere gets there.
    setTimeout(() => {
      if (awaited && !before.awaited) return navigator.whenFree(() => void waitForPerson(awaited.registerStatus))
      const location = navigator.redirection()
      if (location !== null) navigator.go(location)
    })
  })
  navigator.go(START)
  return navigator
})
