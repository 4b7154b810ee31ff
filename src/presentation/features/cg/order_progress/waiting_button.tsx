import { BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { Clock } from '@/core/widgets/clock/clock'
import { Spinner } from '@/core/widgets/spinner'

import styles from './waiting_button.module.css'

interface Props {
  /** From then on the server may be asked again. */
  refreshFrom: number
  onRefresh: () => Promise<void>
}

/** The care receiver hasn't answered yet; now and then the server can be asked whether they have. */
export const WaitingButton = ({ refreshFrom, onRefresh }: Props) => (
  <>
    <p className={styles.waiting} role="status">等待授权...<Spinner className={styles.spinner} /></p>
    <BaseOutlinedButton wide onPressed={async () => { if (Date.now() >= refreshFrom) await onRefresh() }}>
      刷新一下<Clock className={styles.left}>{(now) => (now < refreshFrom ? ` (${Math.ceil((refreshFrom - now) / 1000)}s)` : '')}</Clock>
    </BaseOutlinedButton>
  </>
)
