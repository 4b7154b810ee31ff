import { usePage } from '@/core/navigation/page'
import { useWatch } from '@/core/state/react'
import { routes } from '@/presentation/routes'
import ArrowForward from '~icons/material-symbols/arrow-forward'
import TouchApp from '~icons/material-symbols/touch-app'

import { orderInProgressProvider } from './order_in_progress_provider'
import styles from './running_order_button.module.css'

/** Leads from any tab back to the order that is running. */
export function RunningOrderButton({ role }: { role: 'cr' | 'cg' }) {
  const page = usePage()
  const { orderId, serviceName } = useWatch(orderInProgressProvider)
  const args = { orderId: String(orderId) }
  return role === 'cg' ? (
    <button type="button" className={`${styles.button} ${styles.filled}`} onClick={() => void page.push(routes.cg_order_progress.at(args))}>
      回到进行中订单
      <ArrowForward />
    </button>
  ) : (
    <button type="button" className={styles.button} onClick={() => void page.push(routes.cr_order_progress.at(args))}>
      <TouchApp />
      {serviceName}订单进行中
    </button>
  )
}
