import { matcher } from '@/core/navigation/route'
import { ApiConfig } from '@/core/network/api_config'
import type { UserRole } from '@/domain/user_role'
import { routes } from '@/presentation/routes'
import type { AuthState } from '@/session/auth_notifier'
import type { UserEntity } from '@/session/user_entity'

type Account = Pick<AuthState, 'initializing' | 'showAgreementDialog' | 'isAgreementAccepted' | 'user' | 'awaited'>

/** Whether a person whose session has expired has to sign in for this page. Later steps of a registration need it, too. */
const needsPerson = (location: string) => /^\/(c[rg]\/|signup\/(pwd|phone\/bind))/.test(location)
const needsAccount = (location: string) => /^\/c[rg]\/(?!signup\/)/.test(location)

/** Whether the page belongs to the other role, so that it must not open for this person. */
export const isForOthers = (role: UserRole, location: string): boolean =>
  role !== 'guest' && location.startsWith(role === 'cr' ? '/cg/' : '/cr/')

const match = matcher(routes)

/**
 * The location that a link from outside may open, or `null`. Anybody can write such a link, so it must not show a foreign
 * site under the app's own title, nor other words in place of a phone number.
 */
export function admitLink(location: string | null): string | null {
  const found = location === null ? null : match(location)
  const { url, phone } = (found?.args ?? {}) as { url?: string; phone?: string }
  if (found?.name === 'splash') return null // the app starts as usual, whatever else the link says
  const isForeign = url && !ownHosts().includes(URL.canParse(url) ? new URL(url).host : '')
  return isForeign || (phone && !/^\d{11}$/.test(phone)) ? null : location
}

/**
 * Where an admitted link leads, once the app knows who is signed in. `null` for a page of the other role. A link into the
 * middle of a registration leads to its beginning, since the later steps need an account and a role.
 */
export function locationForLink({ role, uuid }: Pick<UserEntity, 'role' | 'uuid'>, location: string): string | null {
  if (isForOthers(role, location)) return null
  const isMidway = location.startsWith('/signup/') || (!uuid && /^\/c[rg]\/signup\//.test(location))
  return isMidway ? routes.signup_account_type.at() : location
}

const ownHosts = () => [location.href, ApiConfig.cgBaseUrl, ApiConfig.crBaseUrl].map((address) => new URL(address).host)

/** The location to which the person is sent instead of this one, or `null` when this one may open. */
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
