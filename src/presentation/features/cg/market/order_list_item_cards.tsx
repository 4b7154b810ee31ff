import { useId } from 'react'

import { BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { classNames } from '@/core/widgets/class_names'
import type { CgNearbyOrderResponse } from '@/data/cg/order/nearby_order_records'
import { ServicePicture } from '@/presentation/common/catalogue/service_picture'
import { Card } from '@/presentation/frame/card/card'

import { appointmentOf, Details, Distance, emphasisOf, Price, ServiceBadge } from './nearby_order_facts'
import styles from './order_list_item_cards.module.css'
import { getPublishTime } from './publish_time'

interface Props {
  order: CgNearbyOrderResponse
  onTap: () => void
}

/** One of several orders side by side, below the map. */
export function OrderListItemCard({ order, onTap }: Props) {
  const titleId = useId()
  const appointment = appointmentOf(order)
  return (
    <Card className={styles.wide}>
      <ServicePicture className={styles.banner} src={order.serviceImageUrl} />
      <div className={styles.badge}><ServiceBadge order={order} /></div>
      <h3 id={titleId} className={classNames(styles.title, emphasisOf(order))}>
        {[order.crSimpleName, order.crAddress].filter(Boolean).join(' - ')}
      </h3>
      {appointment && <p className={styles.title}>{appointment}</p>}
      <Details order={order} between=" · " />
      <div className={styles.foot}>
        <Price order={order} />
        <Distance order={order} />
        <BaseOutlinedButton className={styles.more} aria-describedby={titleId} onPressed={onTap}>查看更多</BaseOutlinedButton>
      </div>
    </Card>
  )
}

/** One of several orders below each other. */
export function OrderListItemCardV2({ order, onTap }: Props) {
  const placeId = useId()
  const appointment = appointmentOf(order)
  return (
    <Card>
      <div className={styles.head}>
        <ServiceBadge order={order} />
        <Price order={order} />
      </div>
      <div className={styles.body}>
        <ServicePicture className={styles.picture} src={order.serviceImageUrl} />
        <div className={styles.text}>
          <p className={emphasisOf(order)}>{order.crSimpleName}</p>
          <p id={placeId} className={emphasisOf(order)}>{order.crAddress}</p>
          <Details order={order} between=" - " />
          {appointment && <p>{appointment}</p>}
          <p className={styles.quiet}>{getPublishTime(order.createdMinutesAgo)}</p>
        </div>
      </div>
      <div className={styles.foot}>
        <Distance order={order} />
        <BaseOutlinedButton className={styles.more} aria-describedby={placeId} onPressed={onTap}>查看更多</BaseOutlinedButton>
      </div>
    </Card>
  )
}
