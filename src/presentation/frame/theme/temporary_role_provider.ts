import { valueProvider } from '@/core/state/provider'
import type { UserRole } from '@/domain/user_role'

/** The role that a person chose before signing in; it gives the colours until the account does. */
export const temporaryRoleProvider = valueProvider<UserRole>('guest')
