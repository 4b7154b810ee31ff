import { usePage } from '@/core/navigation/page'
import { formattedMDYTime } from '@/core/utils/date_texts'
import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import type { RecentOrder } from '@/data/cr/home/cr_home_records'
import { OrderStatus } from '@/domain/order_status'
import { OrderStatusCorner } from '@/presentation/common/order/order_status_corner'
import { useKnownStatus } from '@/presentation/features/cr/common/known_status'
import { Card } from '@/presentation/frame/card/card'
import { routes } from '@/presentation/routes'

import styles from './cr_recent_order_widget.module.css'

export function CRRecentOrderWidget({ order }: { order: RecentOrder | null }) {
  const page = usePage()
  const orderId = order?.id
  const known = useKnownStatus(Number(orderId), order?.statusId)
  if (!orderId) {
    const book = <BaseButton onPressed={() => page.go(routes.cr_service.at())}>下单</BaseButton>
    return <Card title="最近订单" actions={book}>暂无订单</Card>
  }
  const ways = (
    <>
      <BaseOutlinedButton onPressed={() => void page.push(routes.cr_order_my.at())}>查看更多</BaseOutlinedButton>
      <BaseButton onPressed={() => void page.push(routes.cr_order_detail.at({ orderId }))}>订单详情</BaseButton>
    </>
  )
  return (
    <Card title="最近订单" actions={ways}>
      <OrderStatusCorner status={known ?? OrderStatus.fromType(order.statusId)} name={known?.displayName ?? order.status} />
      <p className={styles.service}>{order.desc}</p>
      <p className={styles.line}>{order.address}</p>
      <p className={styles.line}>{formattedMDYTime(order.date)}</p>
    </Card>
  )
}
