import type { Host } from './host'

/**
 * The phone that the local platform plays in a browser: a host that answers the same calls as the Android app. Its code
 * loads with the first call. A build for real servers has none of it, because this condition is then known to the bundler:
 * don't move the condition elsewhere.
 */
export const playedPhone: Host | null = import.meta.env.VITE_CG_BASE_URL || import.meta.env.VITE_CR_BASE_URL ? null : {
  channels: [
    'com.quvo.app/alipay', 'com.quvo.app/links', 'com.quvo.app/permissions', 'com.quvo.app/push', 'com.quvo.app/settings',
    'com.quvo.app/wechat', 'com.quvo.map/service',
  ],
  invoke: async (...call) => (await import('./played_phone/phone')).invoke(...call),
}
