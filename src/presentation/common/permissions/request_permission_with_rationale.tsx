import type { Page } from '@/core/navigation/navigator'
import { QVVerticalAlertDialog } from '@/core/widgets/dialogs/qv_vertical_alert_dialog'
import { permissionStatus, requestPermission } from '@/platform/permissions'
import LocationIcon from '~icons/material-symbols/location-on-outline'

import { leadToSettings } from './lead_to_settings'
import styles from './request_permission_with_rationale.module.css'

/** Explains why the app needs the location. Answers true when the person presses the button. */
const explain = (page: Page, title: string, button: string, opening?: string) =>
  page.showDialog<boolean>((dialog) => (
    <QVVerticalAlertDialog
      title={title}
      content={(
        <div className={styles.text}>
          {opening && <p>{opening}</p>}
          <p>为了向您提供更好的服务，我们需要获取以下权限和信息，系统将以弹窗提示征求您的授权。</p>
          <div className={styles.permission}>
            <LocationIcon aria-hidden />
            <h3>地理位置</h3>
            <p>经授权，我们会获取您的地理位置信息。</p>
          </div>
        </div>
      )}
      primaryText={button}
      onPrimary={() => dialog.close(true)}
    />
  ), { outside: false })

/**
 * Asks for the permission to use the location, and explains why each time. Repeats this until the person agrees or leaves,
 * or the system stops asking. Then it offers the settings and answers false: the next call sees what was changed there.
 */
export async function requestPermissionWithRationale(page: Page): Promise<boolean> {
  for (let hasAsked = false; ; hasAsked = true) {
    const status = await permissionStatus('location')
    if (status === 'granted') return true
    // Some phones say `notAsked` also after the person has refused for good.
    if (status === 'permanentlyDenied' || (hasAsked && status === 'notAsked')) break
    if (!await explain(page, '权限说明', '确定')) return false
    await requestPermission('location')
  }
  if (await explain(page, '权限被永久拒绝', '去设置', '请前往系统设置页面开启权限：')) void leadToSettings()
  return false
}
