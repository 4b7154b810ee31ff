import { matcher } from '@/core/navigation/route'
import { ApiConfig } from '@/core/network/api_config'
import type { UserRole } from '@/domain/user_role'
import { routes } from '@/presentation/routes'
import type { AuthState } from '@/session/auth_notifier'
import type { UserEntity } from '@/session/user_entity'

type Account = Pick<AuthState, 'initializing' | 'showAgreementDialog' | 'isAgreementAccepted' | 'user' | 'awaited'>

/** Whether somebody whose session has expired has to sign in before they go on, be it with their registration. */
const needsPerson = (location: string) => /^\/(c[rg]\/|signup\/(pwd|phone\/bind))/.test(location)
const needsAccount = (location: string) => /^\/c[rg]\/(?!signup\/)/.test(location)

/** The pages of one role are nothing for people who are signed in with the other. */
export const isForOthers = (role: UserRole, location: string): boolean =>
  role !== 'guest' && location.startsWith(role === 'cr' ? '/cg/' : '/cr/')

const match = matcher(routes)

/**
 * What a link from outside opens. Anybody can write one: it neither shows a foreign site under the app's own title, nor
 * other words than a number where a phone is named.
 */
export function admitLink(location: string | null): string | null {
  const found = location === null ? null : match(location)
  const { url, phone } = (found?.args ?? {}) as { url?: string; phone?: string }
  if (found?.name === 'splash') return null // an ordinary start, whatever the link says besides
  const isForeign = url && !ownHosts().includes(URL.canParse(url) ? new URL(url).host : '')
  return isForeign || (phone && !/^\d{11}$/.test(phone)) ? null : location
}

/**
 * Where an admitted link leads, once it is known who follows it: `null` for a page of the other role. Nobody can begin a
 * registration in its middle, without an account or a role that it would be for.
 */
export function followLink({ role, uuid }: Pick<UserEntity, 'role' | 'uuid'>, location: string): string | null {
  if (isForOthers(role, location)) return null
  const isMidway = location.startsWith('/signup/') || (!uuid && /^\/c[rg]\/signup\//.test(location))
  return isMidway ? routes.signup_account_type.at() : location
}

const ownHosts = () => [location.href, ApiConfig.cgBaseUrl, ApiConfig.crBaseUrl].map((address) => new URL(address).host)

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
