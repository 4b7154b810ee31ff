import type { Page } from '@/core/navigation/navigator'
import type { Scope } from '@/core/state/scope'
import { shareMapRepositoryProvider } from '@/data/share/map/map_repository'
import { type PermissionStatus, permissionStatus } from '@/platform/permissions'
import { requestPermissionWithRationale } from '@/presentation/common/permissions/request_permission_with_rationale'

export interface Position {
  readonly latitude: number
  readonly longitude: number
}

/**
 * Where the caregiver is, or `null`. With `explain`, it asks for the permission, and calls `explain` if it still finds no
 * position. It doesn't wait for that explanation.
 */
export async function locate(
  page: Page, scope: Scope, explain?: (page: Page, permission: PermissionStatus) => unknown,
): Promise<Position | null> {
  const isGranted = explain ? await requestPermissionWithRationale(page) : await permissionStatus('location') === 'granted'
  const found = isGranted ? await scope.read(shareMapRepositoryProvider).getCurrentLocationBySdk().catch(() => null) : null
  if (found?.latitude && found.longitude) return { latitude: found.latitude, longitude: found.longitude }
  explain?.(page, await permissionStatus('location'))
  return null
}
