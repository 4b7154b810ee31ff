import type { Reader } from '@/core/state/provider'
import { type UserRole, userRoles } from '@/domain/user_role'
import { storageServiceProvider } from '@/session/auth_provider'

const LAST_HOME = 'last_home'

export function rememberHome(role: UserRole, scope: Reader): void {
  void scope.read(storageServiceProvider).setString(LAST_HOME, role)
}

/** While the splash page stands, the home of the last time is made ready. */
export async function prepareLastHome(scope: Reader): Promise<void> {
  const last = await scope.read(storageServiceProvider).getString(LAST_HOME)
  const role = userRoles.find((role) => role === last)
  if (role) (await import('./preload')).preloadHome(role)
}
