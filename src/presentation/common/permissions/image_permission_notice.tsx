import type { Page } from '@/core/navigation/navigator'
import { QVAlertDialog } from '@/core/widgets/dialogs/qv_alert_dialog'
import { permissionStatus, requestPermission } from '@/platform/permissions'

export const ImagePermissionNotice = {
  /** Says what the camera is needed for before the system asks. Answers whether it may be used. */
  async showCameraNotice(page: Page, purpose: string): Promise<boolean> {
    if (await permissionStatus('camera') === 'granted') return true
    const agreed = await page.showDialog<boolean>((dialog) => (
      <QVAlertDialog
        title="照相机权限请求说明"
        content={`我们将请求照相机权限用于${purpose}`}
        cancelText="拒绝"
        confirmText="允许"
        onCancel={() => dialog.close(false)}
        onConfirm={() => dialog.close(true)}
      />
    ), { outside: false })
    return agreed === true && await requestPermission('camera') === 'granted'
  },
}
