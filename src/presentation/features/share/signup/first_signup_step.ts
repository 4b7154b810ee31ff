import type { UserRole } from '@/domain/user_role'
import { routes } from '@/presentation/routes'

/** Where the registration for a role begins, once the account is open. */
export const firstSignupStep = (role: UserRole): string =>
  (role === 'cr' ? routes.cr_signup_info : routes.cg_signup_join_policy).at()
