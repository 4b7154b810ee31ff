import { usePage } from '@/core/navigation/page'
import { BaseButton } from '@/core/widgets/buttons/base_button'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'
import { routes } from '@/presentation/routes'
import CheckCircle from '~icons/material-symbols/check-circle-rounded'

import styles from './cr_order_submit_page.module.css'

/** The order is paid, and on its way to a caregiver. */
export function CrOrderSubmitPage() {
  const page = usePage()
  return (
    <QVScaffold foot={<BaseButton wide onPressed={() => page.replace(routes.cr_order_my.at())}>前往订单</BaseButton>}>
      <div className={styles.done}>
        <CheckCircle className={styles.check} aria-hidden />
        <h1 className={styles.title}>{'订单提交成功\n等待接单中'}</h1>
      </div>
    </QVScaffold>
  )
}
