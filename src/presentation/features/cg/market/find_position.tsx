import type { Page } from '@/core/navigation/navigator'
import { usePage } from '@/core/navigation/page'
import { valueProvider } from '@/core/state/provider'
import { useScope } from '@/core/state/react'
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

/** Questions about the location come once a run; later the page itself says what is missing. */
const askedProvider = valueProvider(false)

async function explain(page: Page): Promise<void> {
  const wantsSettings = await ask(page, {
    title: '未开启位置服务', text: '请开启位置服务以获取附近订单', yes: '去开启', no: '取消', upright: true,
  }, { as: 'question', cause: 'location' })
  if (wantsSettings) await leadToSettings()
}

/**
 * Where the device is now, or `null`. The first time, it asks for the permission, and tells what stands in the way
 * without keeping anybody waiting for that to be read.
 */
export async function findPosition(page: Page, scope: Scope): Promise<Position | null> {
  const mayAsk = !scope.read(askedProvider)
  scope.set(askedProvider, true)
  const isGranted = mayAsk ? await requestPermissionWithRationale(page) : await permissionStatus('location') === 'granted'
  const found = isGranted ? await scope.read(shareMapRepositoryProvider).getCurrentLocationBySdk().catch(() => null) : null
  if (found?.latitude && found.longitude) return { latitude: found.latitude, longitude: found.longitude }
  // Whoever has forbidden it for good has just been shown the way to the settings.
  if (mayAsk && await permissionStatus('location') !== 'permanentlyDenied') void explain(page)
  return null
}

export function useFindPosition(): () => Promise<Position | null> {
  const page = usePage()
  const scope = useScope()
  return () => findPosition(page, scope)
}
