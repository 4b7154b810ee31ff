import type { Page } from '@/core/navigation/navigator'
import { ask } from '@/core/widgets/dialogs/ask'
import { permissionStatus, requestPermission } from '@/platform/permissions'

export const ImagePermissionNotice = {
  /** Says what the camera is needed for before the system asks. Answers whether it may be used. */
  async showCameraNotice(page: Page, purpose: string): Promise<boolean> {
    if (await permissionStatus('camera') === 'granted') return true
    const agreed = await ask(page, {
      title: '照相机权限请求说明',
      text: `我们将请求照相机权限用于${purpose}`,
      yes: '允许',
      no: '拒绝',
    }, { outside: false })
    return agreed === true && await requestPermission('camera') === 'granted'
  },
}
