import { returnToApp } from './app_return'
import { deviceState, showSettings, showSystemDialog } from './device'

const statuses = { notAsked: '每次询问', granted: '允许', denied: '拒绝过一次', permanentlyDenied: '禁止' }

/**
 * After `denied` the system asks again, and advises to explain the reason first. After `permanentlyDenied` it asks no
 * more: only the settings help.
 */
export type PermissionStatus = keyof typeof statuses

const permissions = {
  camera: { purpose: '拍摄照片', state: deviceState('camera', '相机', statuses) },
  /** While the app is in use. */
  location: { purpose: '获取此设备的位置信息', state: deviceState('location', '位置信息', statuses) },
  notifications: { purpose: '向您发送通知', state: deviceState('notifications', '通知', statuses) },
}

export type Permission = keyof typeof permissions

export async function permissionStatus(permission: Permission): Promise<PermissionStatus> {
  return permissions[permission].state.get()
}

/** Asks the person where the system still does, and answers what holds afterwards. */
export async function requestPermission(permission: Permission): Promise<PermissionStatus> {
  const { purpose, state } = permissions[permission]
  if (state.get() === 'notAsked' || state.get() === 'denied') {
    const buttons = { granted: '可以', denied: '暂不', permanentlyDenied: '不再询问' }
    const answer = await showSystemDialog(`要允许此应用${purpose}吗？`, buttons)
    if (answer) state.set(answer)
  }
  return state.get()
}

/** Opens the app's page in the system settings, from which people return as from another app. */
export async function openAppSettings(): Promise<void> {
  await showSettings()
  returnToApp()
}
