import type { ProviderScope } from '@/core/state/provider'
import { type UserRole, userRoles } from '@/domain/user_role'
import { storageServiceProvider } from '@/session/auth_provider'

import { lazyPage } from './lazy_page'

const LAST_HOME = 'last_home'

export const consent = lazyPage(async () => (await import('@/presentation/features/share/splash/consent')).Consent)

export function rememberHome(role: UserRole, scope: ProviderScope): void {
  void scope.read(storageServiceProvider).setString(LAST_HOME, role)
}

/** While the splash page shows, loads what comes next: the home page of the last start, or the question for consent. */
export async function prepareFirstPage(scope: ProviderScope): Promise<void> {
  const last = await scope.read(storageServiceProvider).getString(LAST_HOME)
  const role = userRoles.find((role) => role === last)
  if (role) (await import('./preload')).preloadHome(role)
  else await consent.load().catch(() => {})
}
