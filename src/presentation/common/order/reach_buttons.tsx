import { UIHelpers } from '@/core/services/ui_helpers'
import { IconButton } from '@/core/widgets/buttons/icon_button'
import { openAnywhere } from '@/platform/url_launcher'
import Call from '~icons/material-symbols/call-outline-rounded'
import Message from '~icons/material-symbols/sms-outline-rounded'

import styles from './reach_buttons.module.css'

/** Buttons to call the other party of an order, and to send a text message. */
export function ReachButtons({ phone }: { phone: string | null }) {
  const reach = async (scheme: 'tel' | 'sms', app: string) => {
    if (!phone) UIHelpers.showToast('号码不存在')
    else if (!await openAnywhere(`${scheme}:${phone}`)) UIHelpers.showToast(`无法打开${app}应用`)
  }
  return (
    <div className={styles.ways}>
      <IconButton className={styles.way} aria-label="打电话" onPressed={() => reach('tel', '拨号')}><Call /></IconButton>
      <IconButton className={styles.way} aria-label="发短信" onPressed={() => reach('sms', '短信')}><Message /></IconButton>
    </div>
  )
}
