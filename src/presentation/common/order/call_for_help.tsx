import { UIHelpers } from '@/core/services/ui_helpers'
import { IconButton } from '@/core/widgets/buttons/icon_button'
import { openAnywhere } from '@/platform/url_launcher'
import Call from '~icons/material-symbols/call-outline-rounded'
import Close from '~icons/material-symbols/close'

import styles from './call_for_help.module.css'

const ADDRESS = 'tel:120'

/** Long enough for a person in distress to read a sentence. */
const NOTICE = { duration: 4000 }

/** A phone that dials answers sooner than this. */
const PATIENCE_MS = 1000

/**
 * Dials 120. That can fail, also without a sign of it: a browser may refuse it without a tap and doesn't tell. Android opens
 * nothing while another app is in front, but says that it has. So unless it is certain that the phone dials, the number
 * stays on the screen, above everything else, as a link to tap.
 */
export async function callForHelp(): Promise<void> {
  const isLate = new Promise<void>((resolve) => setTimeout(resolve, PATIENCE_MS))
  const isInFront = document.visibilityState === 'visible'
  const hasOpened = await Promise.race([openAnywhere(ADDRESS), isLate])
  if (hasOpened === true && isInFront) return
  if (hasOpened === false) UIHelpers.showToast('无法打开拨号应用', NOTICE)
  UIHelpers.keep(<NumberForHelp />)
}

const NumberForHelp = () => (
  <section className={styles.help} aria-label="紧急呼叫">
    <p role="alert">电话没有拨出？请点下面的号码</p>
    <IconButton aria-label="关闭" onPressed={() => UIHelpers.keep(null)}><Close /></IconButton>
    <a className={styles.number} href={ADDRESS}><Call aria-hidden />拨打120</a>
  </section>
)
