import { QLogger } from '@/core/services/q_logger'
import type { ProviderScope } from '@/core/state/provider'
import { authProvider } from '@/session/auth_provider'

/** The services start this long after the account is known, so that the first page is drawn before. */
const DELAY_MS = 300

type Start = (scope: ProviderScope) => Promise<void>

const all: readonly Start[] = [
  async (scope) => {
    const { wechatServiceProvider } = await import('@/presentation/common/account/wechat_providers')
    await scope.read(wechatServiceProvider).init()
  },
  async (scope) => (await import('./push_bridge')).startPushBridge(scope),
]

/** Starts the services that may access the device only after the person has agreed to the terms. */
export function startAfterConsent(scope: ProviderScope, services = all): void {
  const stop = scope.listen(authProvider, ({ isAgreementAccepted, initializing }) => {
    if (!isAgreementAccepted || initializing) return
    stop()
    setTimeout(async () => {
      for (const start of services) {
        await start(scope).catch((error: unknown) => QLogger.e(`三方 SDK 初始化失败: ${error}`))
      }
    }, DELAY_MS)
  })
}
