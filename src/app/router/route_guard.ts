import type { AuthState } from '@/session/auth_notifier'

type Account = Pick<AuthState, 'initializing' | 'showAgreementDialog' | 'isAgreementAccepted' | 'user' | 'awaited'>

/** Whether somebody whose session has expired has to sign in before they go on, be it with their registration. */
const needsPerson = (location: string) => location.startsWith('/cr/') || location.startsWith('/cg/')
const needsAccount = (location: string) => needsPerson(location) && !/^\/c[rg]\/signup\//.test(location)

/** Where a person is sent who wants this location, or `null` when it may open. */
export function redirectLogic(
  { initializing, showAgreementDialog, isAgreementAccepted, user, awaited }: Account, location: string,
) {
  const path = location.split('?', 1)[0]!
  if (location.includes('://') || path === '/product' || path.startsWith('/product/')) return '/splash'
  if (initializing) return null
  const isClosed = awaited ? needsPerson : needsAccount
  if (location !== '/splash') return !user.registerStatus && isClosed(location) ? '/login/account' : null
  if (showAgreementDialog || !isAgreementAccepted) return null
  return user.registerStatus ? `/${user.role}/home` : '/guest/home'
}
