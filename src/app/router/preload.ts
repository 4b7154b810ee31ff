import type { Navigator } from '@/core/navigation/navigator'
import { topPage } from '@/core/navigation/stack'
import { type RouteName, routes } from '@/presentation/routes'

import { pages } from './pages'

/** Where people go most often from the tabs of a role, besides its other tabs. */
const usualNext: Record<string, readonly RouteName[]> = {
  guest: ['guest_service_detail', 'login_account', 'login_main'],
  cr: ['cr_order_place', 'cr_order_progress', 'cr_notification_message'],
  cg: ['cg_order_detail', 'cg_order_progress'],
}

/** Fetches the code of the likely next pages while a person looks around, so that they open at once. */
export function preloadNextPages(navigator: Navigator): void {
  let prepared = ''
  navigator.subscribe(() => {
    const shell = topPage(navigator.stack)?.target.shell
    if (!shell || shell === prepared) return
    prepared = shell
    const tabs = (Object.keys(routes) as RouteName[]).filter((name) => routes[name].shell === shell)
    const next = [...tabs, ...(usualNext[shell] ?? [])]
    for (const name of next) {
      const page = pages[name]
      // What can't be had now is asked for again when it is opened.
      if (page) requestIdleCallback(() => void page.load().catch(page.forgetFailure))
    }
  })
}
