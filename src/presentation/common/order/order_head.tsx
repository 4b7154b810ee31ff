import type { ReactNode } from 'react'

import { Spread } from '@/core/widgets/spread/spread'
import { OrderStatus } from '@/domain/order_status'
import Cancelled from '~icons/material-symbols/cancel-outline-rounded'
import Completed from '~icons/material-symbols/check-circle-outline-rounded'
import Unpaid from '~icons/material-symbols/error-outline-rounded'
import Open from '~icons/material-symbols/pending-outline-rounded'

import styles from './order_head.module.css'

const { completed, cancelled, pendingPayment } = OrderStatus
const icons = new Map([
  [completed, <Completed key="completed" aria-hidden />],
  [cancelled, <Cancelled key="cancelled" aria-hidden />],
  [pendingPayment, <Unpaid key="unpaid" aria-hidden />],
])

interface Props {
  service: string | null
  status: number | null
  /** The server's own name for the status, where it gives one. */
  statusName?: string | null
  /** Stands at the other end of the line with the service. */
  end?: ReactNode
  hint?: string
}

/** The service and the status of an order, at the top of its page. */
export function OrderHead({ service, status: type, statusName, end, hint }: Props) {
  const status = OrderStatus.fromType(type)
  return (
    <header className={styles.head}>
      <h2 className={styles.service}><Spread end={end}>{service}</Spread></h2>
      <Spread end={<span className={styles.status}>{(status && icons.get(status)) ?? <Open aria-hidden />}{statusName || status?.displayName}</span>}>
        订单状态
      </Spread>
      {hint && <p className={styles.hint}>{hint}</p>}
    </header>
  )
}
