import { QLogger } from '@/core/services/q_logger'
import { Notifier } from '@/core/state/notifier'
import { notifierProvider, type ProviderScope } from '@/core/state/provider'
import { userRoleProvider } from '@/session/auth_provider'

import { type AppTheme, themeFor } from './app_theme'
import { temporaryRoleProvider } from './temporary_role_provider'

export interface ThemeState {
  readonly theme: AppTheme
}

export class ThemeNotifier extends Notifier<ThemeState> {
  readonly #scope: ProviderScope

  constructor(scope: ProviderScope) {
    super({ theme: themeFor('guest') })
    this.#scope = scope
  }

  /** The role chosen on the way to signing in gives the colours; without one, the account's role does. */
  updateTheme(): void {
    const chosen = this.#scope.read(temporaryRoleProvider)
    const role = chosen === 'guest' ? this.#scope.read(userRoleProvider) : chosen
    const theme = themeFor(role)
    if (theme.type === this.state.theme.type) return
    this.update({ theme })
    QLogger.d(`🎨 更新主题，使用角色: ${role}`)
  }
}

export const themeProvider = notifierProvider(({ scope }) => new ThemeNotifier(scope))
