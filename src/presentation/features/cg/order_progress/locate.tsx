import type { Page } from '@/core/navigation/navigator'
import type { Scope } from '@/core/state/scope'
import { ask } from '@/core/widgets/dialogs/ask'
import { shareMapRepositoryProvider } from '@/data/share/map/map_repository'
import { permissionStatus } from '@/platform/permissions'
import { leadToSettings } from '@/presentation/common/permissions/lead_to_settings'
import { requestPermissionWithRationale } from '@/presentation/common/permissions/request_permission_with_rationale'

export interface Position {
  readonly latitude: number
  readonly longitude: number
}

/** Where the caregiver is, or `null`. What stands in the way is only explained when asked for. */
export async function locate(page: Page, scope: Scope, mayExplain: boolean): Promise<Position | null> {
  const isGranted = mayExplain ? await requestPermissionWithRationale(page) : await permissionStatus('location') === 'granted'
  const found = isGranted ? await scope.read(shareMapRepositoryProvider).getCurrentLocationBySdk().catch(() => null) : null
  if (found?.latitude && found.longitude) return { latitude: found.latitude, longitude: found.longitude }
  if (isGranted && mayExplain) void explain(page)
  return null
}

async function explain(page: Page): Promise<void> {
  const text = '位置服务未开启，无法获取您的位置信息，可能导致功能无法正常使用'
  if (await ask(page, { title: '未开启位置服务', text, yes: '去开启', no: '取消' })) await leadToSettings()
}
