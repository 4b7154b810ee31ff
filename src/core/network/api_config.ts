import type { UserRole } from '@/domain/user_role'

type Server = 'cg' | 'cr'

/** Paths that one server answers for everybody, whatever the role. */
const specialRoutes: readonly (readonly [prefix: string, server: Server])[] = [
  ['/api/v1/register/profile/cr/basic-info', 'cr'],
  ['/api/v1/register/profile/cr/service-cities', 'cr'],
  ['/api/v1/register/profile/cr/promotional-verify', 'cr'],
  ['/api/v1/register/profile/cr/ad_info', 'cr'],
  ['/api/v1/terms/get_recent_terms', 'cg'],
  ['/api/v1/terms/term_consent', 'cg'],
  ['/api/v1/notifications/message-push/register-device', 'cg'],
  ['/api/v1/notifications/message-push/send-notification', 'cg'],
  ['/api/v1/services', 'cg'],
  ['/api/v1/locations', 'cg'],
  ['/api/v1/main/share/contact_us', 'cg'],
  ['/api/v1/register/phone/rebind', 'cg'], // the paths of all its steps begin like this
  ['/api/v1/deepseek/deepseek/symptom', 'cg'],
  ['/api/v1/deepseek/deepseek/chat', 'cg'],
  ['/api/v1/deepseek/customer-service', 'cr'],
  ['/api/v1/version/check', 'cg'],
]

/** The addresses of the two API servers, from the settings of the build. */
export const ApiConfig = {
  get cgBaseUrl(): string {
    return import.meta.env.VITE_CG_BASE_URL || `${location.origin}/platform/cg`
  },

  get crBaseUrl(): string {
    return import.meta.env.VITE_CR_BASE_URL || `${location.origin}/platform/cr`
  },

  getBaseUrlForPath(path: string, role: UserRole): string {
    const server = specialRoutes.find(([prefix]) => path.startsWith(prefix))?.[1] ?? role
    return server === 'cr' ? ApiConfig.crBaseUrl : ApiConfig.cgBaseUrl
  },

  /** Only the two API servers may learn who is signed in. */
  isApiServer(address: string): boolean {
    const { href } = new URL(address)
    return [ApiConfig.cgBaseUrl, ApiConfig.crBaseUrl].some((base) => href.startsWith(new URL(`${base}/`).href))
  },
}
