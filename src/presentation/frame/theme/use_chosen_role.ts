import { useNotifier, useScope } from '@/core/state/react'
import type { UserRole } from '@/domain/user_role'

import { temporaryRoleProvider } from './temporary_role_provider'
import { themeProvider } from './theme_notifier'

/** Sets the role with which a person is about to sign in, and its colours. `guest` takes the choice back. */
export function useChosenRole(): (role: UserRole) => void {
  const scope = useScope()
  const theme = useNotifier(themeProvider)
  return (role) => {
    scope.set(temporaryRoleProvider, role)
    theme.updateTheme()
  }
}
