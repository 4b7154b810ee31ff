import type { UserRole } from '@/domain/user_role'
import { type RouteName, routes } from '@/presentation/routes'

import type { LazyPage } from './lazy_page'
import { pages, shell } from './pages'

/** The pages that people open most often from the tabs of a role. */
const usualNext: Record<UserRole, readonly RouteName[]> = {
  guest: ['guest_service_detail'],
  cr: ['cr_order_place', 'cr_order_progress'],
  cg: ['cg_order_detail', 'cg_order_progress'],
}

/** A failure here does no harm: the code loads again when the page opens. */
const loadWhenIdle = (page: LazyPage | undefined) =>
  void (page && requestIdleCallback(() => void page.load().catch(() => {})))

/** Loads the code of the pages that the person is likely to open next, so that these open at once. */
export function preloadAround(role: UserRole): void {
  const tabs = (Object.keys(routes) as RouteName[]).filter((name) => routes[name].shell === role)
  for (const name of [...tabs, ...usualNext[role]]) loadWhenIdle(pages[name] as LazyPage | undefined)
}

export function preloadHome(role: UserRole): void {
  loadWhenIdle(shell as LazyPage)
  loadWhenIdle(pages[`${role}_home`] as LazyPage | undefined)
}
