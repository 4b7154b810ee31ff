import type { AuthState } from '@/session/auth_notifier'

type Account = Pick<AuthState, 'initializing' | 'showAgreementDialog' | 'isAgreementAccepted' | 'user'>

const needsAccount = (location: string) =>
  (location.startsWith('/cr/') && !location.startsWith('/cr/signup/')) ||
  (location.startsWith('/cg/') && !location.startsWith('/cg/signup/'))

/** Where a person is sent who wants this location, or `null` when it may open. */
export function redirectLogic({ initializing, showAgreementDialog, isAgreementAccepted, user }: Account, location: string) {
  const path = location.split('?', 1)[0]!
  if (location.includes('://') || path === '/product' || path.startsWith('/product/')) return '/splash'
  if (initializing) return null
  if (location !== '/splash') return !user.registerStatus && needsAccount(location) ? '/login/account' : null
  if (showAgreementDialog || !isAgreementAccepted) return null
  return user.registerStatus ? `/${user.role}/home` : '/guest/home'
}
