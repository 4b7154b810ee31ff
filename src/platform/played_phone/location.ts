import { permissionService, settingsService } from './permissions'
import type { Service } from './service'

/** The local platform decides where the device is. */
export const locationService: Service<'com.quvo.map/service'> = {
  async getCurrentLocationBySdk() {
    const isAllowed = await permissionService.status('location') === 'granted'
    if (!isAllowed || !await settingsService.isLocationServiceEnabled()) return null
    const answer = await fetch('/sandbox/position')
    return answer.json()
  },
}
