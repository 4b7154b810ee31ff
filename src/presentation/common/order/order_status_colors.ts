import { OrderStatus } from '@/domain/order_status'

import styles from './order_status_colors.module.css'

const classes = new Map<OrderStatus | null, string | undefined>([
  [OrderStatus.pendingAcceptance, styles.open],
  [OrderStatus.accepted, styles.open],
  [OrderStatus.inProgress, styles.open],
  [OrderStatus.pendingPayment, styles.unpaid],
])

/** The class that gives the badge of an order its text and background colours, the same in every list. */
export const orderStatusColors = (status: OrderStatus | null) => classes.get(status) ?? styles.closed
