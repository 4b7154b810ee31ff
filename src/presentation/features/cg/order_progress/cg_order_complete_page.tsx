import { usePage } from '@/core/navigation/page'
import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'
import { type RouteArgs, routes } from '@/presentation/routes'
import Done from '~icons/material-symbols/check-circle-outline-rounded'

import styles from './cg_order_complete_page.module.css'

export function CgOrderCompletePage({ orderId }: RouteArgs<'cg_order_complete'>) {
  const page = usePage()
  return (
    <QVScaffold
      showBack={false}
      foot={(
        <div className={styles.ways}>
          <BaseOutlinedButton wide onPressed={() => page.replace(routes.cg_order_detail.at({ orderId }))}>订单详情</BaseOutlinedButton>
          <BaseOutlinedButton wide onPressed={() => page.go(routes.cg_order.at())}>继续接单</BaseOutlinedButton>
          <BaseButton wide onPressed={() => page.go(routes.cg_home.at())}>返回主页</BaseButton>
        </div>
      )}
    >
      <div className={styles.thanks}>
        <Done aria-hidden />
        <h1>订单完成</h1>
        <p>感谢您的服务</p>
      </div>
    </QVScaffold>
  )
}
