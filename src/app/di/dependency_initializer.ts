import { QLogger } from '@/core/services/q_logger'
import type { Scope } from '@/core/state/scope'
import { consentServicesProvider, storageServiceProvider } from '@/session/auth_provider'

/** Opens what every page relies on; without it no page is shown. */
export async function initializeDependencies(scope: Scope): Promise<void> {
  try {
    await scope.read(storageServiceProvider).init()
  } catch (error) {
    QLogger.e(`❌ 依赖初始化失败: ${error}`)
    throw error
  }
  scope.set(consentServicesProvider, [
    async () => {
      const { wechatServiceProvider } = await import('@/presentation/common/account/wechat_providers')
      await scope.read(wechatServiceProvider).init()
    },
    async () => (await import('@/app/services/push_bridge')).startPushBridge(scope),
  ])
}
