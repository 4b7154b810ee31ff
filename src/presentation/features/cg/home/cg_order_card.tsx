import { usePage } from '@/core/navigation/page'
import { formatted2HMMDY } from '@/core/utils/date_texts'
import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import type { CgMainHomeResponse } from '@/data/cg/home/cg_home_records'
import { Card, CardWarning } from '@/presentation/frame/card/card'
import { routes } from '@/presentation/routes'

import styles from './cg_order_card.module.css'

/** The order taken last, or why there is none. */
export function CgOrderCard({ home: { onboardingStatus, recentOrder } }: { home: CgMainHomeResponse }) {
  const page = usePage()
  const openMine = () => void page.push(routes.cg_my_order.at())
  if (!onboardingStatus) {
    const certify = <BaseButton onPressed={() => page.go(routes.cg_training.at())}>完成认证</BaseButton>
    return (
      <Card title="进行中订单" actions={certify}>
        <p>暂无订单</p>
        <CardWarning>完成课程认证后才能接单</CardWarning>
      </Card>
    )
  }
  if (!recentOrder) {
    return (
      <Card title="进行中订单" actions={<BaseButton onPressed={openMine}>查看更多</BaseButton>}>
        <p>暂无订单</p>
      </Card>
    )
  }
  const { orderId, desc, address, date } = recentOrder
  const ways = (
    <>
      <BaseOutlinedButton onPressed={openMine}>我的订单</BaseOutlinedButton>
      {orderId && (
        <BaseButton onPressed={() => void page.push(routes.cg_order_detail.at({ orderId }))}>订单详情</BaseButton>
      )}
    </>
  )
  return (
    <Card title="已接订单" actions={ways}>
      <p className={styles.service}>{desc}</p>
      <p className={styles.line}>{address}</p>
      <p className={styles.line}>{formatted2HMMDY(date)}</p>
    </Card>
  )
}
