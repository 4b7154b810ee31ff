import { QLogger } from '@/core/services/q_logger'
import type { Scope } from '@/core/state/scope'
import { storageServiceProvider } from '@/session/auth_provider'

/** Opens what every page relies on; without it no page is shown. */
export async function initializeDependencies(scope: Scope): Promise<void> {
  try {
    await scope.read(storageServiceProvider).init()
  } catch (error) {
    QLogger.e(`❌ 依赖初始化失败: ${error}`)
    throw error
  }
}
