import type { Target } from '@/core/navigation/stack'
import type { RouteName } from '@/presentation/routes'

import { cgPages } from './cg_pages'
import { crPages } from './cr_pages'
import { type LazyPage, lazyPage, type Pages } from './lazy_page'
import { sharePages } from './share_pages'

/** The page of each route. */
export const pages: Pages = { ...sharePages, ...crPages, ...cgPages }

/** The frame around the tabs of every role. */
export const shell = lazyPage(async () => (await import('./shell_page')).ShellPage)

/** Shows all parts from which pages are built, in all their states. It is there only during development, at `/kit`. */
const kit = import.meta.env.DEV && lazyPage(async () => (await import('@/presentation/features/share/kit/kit_page')).KitPage)

const errorPage = lazyPage(async () => (await import('@/app/error_page')).ErrorPage)

/** The page that a target opens, and the arguments for it. */
export function pageFor({ name, args, location }: Target): { page: LazyPage; args: object } {
  if (kit && location === '/kit') return { page: kit, args: {} }
  const page = pages[name as RouteName] as LazyPage | undefined
  return page ? { page, args } : { page: errorPage, args: {} }
}
