import { formattedYMDHMTime } from '@/core/utils/date_texts'
import { yuan } from '@/core/utils/money'
import { classNames } from '@/core/widgets/class_names'
import { OnlyHeard } from '@/core/widgets/only_heard'
import type { CgNearbyOrderResponse } from '@/data/cg/order/nearby_order_records'
import { BathType } from '@/domain/order_options'
import { OrderType } from '@/domain/order_type'
import Info from '~icons/material-symbols/info-rounded'

import styles from './nearby_order_facts.module.css'

interface Props {
  order: CgNearbyOrderResponse
}

const isUsual = ({ orderType }: CgNearbyOrderResponse) =>
  orderType === OrderType.instant.label || orderType === OrderType.appointment.label

/** A style for texts of an order that can't wait, so that they stand out. */
export const emphasisOf = (order: CgNearbyOrderResponse) => (isUsual(order) ? undefined : styles.pressing)

/** "紧急订单" and the like, for people who don't see the colours. An empty text for an order that can wait. */
export const urgencyOf = (order: CgNearbyOrderResponse) => (isUsual(order) ? '' : order.orderType)

/** The name of the service. The more urgent the order is, the more it stands out. */
export function ServiceBadge({ order }: Props) {
  const { orderType, serviceName } = order
  const type = OrderType.fromType(orderType)
  return (
    <>
      <OnlyHeard>{urgencyOf(order)}</OnlyHeard>
      <strong className={classNames(styles.badge, type === OrderType.urgent && styles.urgent, type === OrderType.superUrgent && styles.superUrgent)}>
        {type === OrderType.superUrgent && <Info aria-hidden />}
        {serviceName}
      </strong>
    </>
  )
}

export const Price = ({ order: { price } }: Props) =>
  <strong className={styles.price}>{yuan(price)}</strong>

export const Distance = ({ order: { distanceM } }: Props) =>
  <span className={styles.distance}>{`${(distanceM / 1000).toFixed(1)} KM`}</span>

/** Hospital and department, or the way to bathe. */
export function Details({ order, between }: Props & { between: string }) {
  const { hospitalName, subjectName, bathType } = order
  return (
    <>
      {hospitalName && <p>{[hospitalName, subjectName].filter(Boolean).join(between)}</p>}
      {bathType !== null && <p>{BathType.fromId(bathType)?.label}</p>}
    </>
  )
}

/** When an appointment begins; an empty text for an order for now. */
export const appointmentOf = ({ orderType, scheduledStartTime }: CgNearbyOrderResponse) =>
  (orderType === OrderType.appointment.label ? formattedYMDHMTime(scheduledStartTime) : '')
