import { UIHelpers } from '@/core/services/ui_helpers'
import { openAppSettings } from '@/platform/permissions'

/** Opens the phone's settings, where people can still give a permission that they have refused for good. */
export async function leadToSettings(): Promise<void> {
  if (!await openAppSettings()) UIHelpers.showToast('无法打开系统设置，请在手机或浏览器的设置中开启权限')
}
