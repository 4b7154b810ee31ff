import type { Target } from '@/core/navigation/stack'
import type { RouteArgs, RouteName } from '@/presentation/routes'

import { ERROR_ROUTE } from './app_router'
import { type LazyPage, lazyPage } from './lazy_page'

type Pages = { readonly [Name in RouteName]?: LazyPage<RouteArgs<Name>> }

/** Which page stands behind which route. A route without a line here shows a placeholder. */
export const pages: Pages = {
  splash: lazyPage(async () => (await import('@/presentation/features/share/splash/splash_page')).SplashPage),
  guest_home: lazyPage(async () => (await import('@/presentation/features/share/guest/guest_home_page')).GuestHomePage),
  guest_service: lazyPage(async () => (await import('@/presentation/features/share/guest/guest_service_page')).GuestServicePage),
  guest_service_detail: lazyPage(async () =>
    (await import('@/presentation/features/share/guest/guest_service_detail_page')).GuestServiceDetailPage),
  webview: lazyPage(async () => (await import('@/presentation/features/share/webview/web_view_page')).WebViewPage),
}

const placeholder = lazyPage(async () =>
  (await import('@/presentation/features/share/placeholder/placeholder_page')).PlaceholderPage)

const errorPage = lazyPage(async () => (await import('@/app/error_page')).ErrorPage)

/** The page behind a target, and what it is given. */
export function pageFor({ name, args }: Target): { page: LazyPage; args: object } {
  if (name === ERROR_ROUTE) return { page: errorPage, args: {} }
  const page = pages[name as RouteName] as LazyPage | undefined
  return page ? { page, args } : { page: placeholder as LazyPage, args: { name, args } }
}
