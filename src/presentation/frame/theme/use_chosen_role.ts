import { useNotifier, useScope } from '@/core/state/react'
import type { UserRole } from '@/domain/user_role'

import { temporaryRoleProvider } from './temporary_role_provider'
import { themeProvider } from './theme_notifier'

/** Gives the app the colours of a role that somebody is about to sign in with; the guest's are none of theirs. */
export function useChosenRole(): (role: UserRole) => void {
  const scope = useScope()
  const theme = useNotifier(themeProvider)
  return (role) => {
    scope.set(temporaryRoleProvider, role)
    theme.updateTheme()
  }
}
