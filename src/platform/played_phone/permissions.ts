import { announceReturn } from '@/platform/app_return'

import { deviceState, showSettings, showSystemDialog } from './device'
import type { Service } from './service'

const statuses = { notAsked: '每次询问', granted: '允许', denied: '拒绝过一次', permanentlyDenied: '禁止' }

const permissions = {
  camera: { purpose: '拍摄照片', state: deviceState('camera', '相机', statuses) },
  location: { purpose: '获取此设备的位置信息', state: deviceState('location', '位置信息', statuses) },
  notifications: { purpose: '向您发送通知', state: deviceState('notifications', '通知', statuses) },
}

export const permissionService: Service<'com.quvo.app/permissions'> = {
  status: async (permission) => permissions[permission].state.get(),

  async request(permission) {
    const { purpose, state } = permissions[permission]
    if (state.get() === 'notAsked' || state.get() === 'denied') {
      const buttons = { granted: '可以', denied: '暂不', permanentlyDenied: '不再询问' }
      const answer = await showSystemDialog(`要允许此应用${purpose}吗？`, buttons)
      if (answer) state.set(answer)
    }
    return state.get()
  },
}

const location = deviceState('location.service', '定位服务', { on: '已开启', off: '已关闭' })

export const settingsService: Service<'com.quvo.app/settings'> = {
  isLocationServiceEnabled: async () => location.get() === 'on',

  async openAppSettings() {
    void showSettings().then(announceReturn)
    return true
  },
}
