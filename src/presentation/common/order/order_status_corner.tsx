import { classNames } from '@/core/widgets/class_names'
import { OrderStatus } from '@/domain/order_status'

import styles from './order_status_corner.module.css'

const colours = new Map<OrderStatus | null, string | undefined>([
  [OrderStatus.pendingAcceptance, styles.open],
  [OrderStatus.accepted, styles.open],
  [OrderStatus.inProgress, styles.open],
  [OrderStatus.pendingPayment, styles.unpaid],
])

interface Props {
  status: OrderStatus | null
  /** The name of the status, as it is shown. */
  name: string | null | undefined
}

/** How far an order has come, in the upper corner of its card, and in the same colours in every list. */
export const OrderStatusCorner = ({ status, name }: Props) =>
  <span className={classNames(styles.corner, colours.get(status) ?? styles.closed)}>{name}</span>
