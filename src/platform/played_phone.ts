import type { Host } from './host'

/**
 * The phone that the local platform brings along: a host like the native one, for a browser. Its code comes when it is
 * first asked. A build for real servers leaves out all of it, as long as this very expression decides that.
 */
export const playedPhone: Host | null = import.meta.env.VITE_CG_BASE_URL || import.meta.env.VITE_CR_BASE_URL ? null : {
  channels: [
    'com.quvo.app/alipay', 'com.quvo.app/links', 'com.quvo.app/permissions', 'com.quvo.app/push', 'com.quvo.app/settings',
    'com.quvo.app/wechat', 'com.quvo.map/service',
  ],
  invoke: async (...call) => (await import('./played_phone/phone')).invoke(...call),
}
