import { usePage } from '@/core/navigation/page'
import { BaseButton } from '@/core/widgets/buttons/base_button'
import { Done } from '@/core/widgets/notice/done'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'
import { routes } from '@/presentation/routes'

/** Tells that the order is paid, and waits for a caregiver. */
export function CrOrderSubmitPage() {
  const page = usePage()
  return (
    <QVScaffold foot={<BaseButton wide onPressed={() => page.replace(routes.cr_order_my.at())}>前往订单</BaseButton>}>
      <Done title={'订单提交成功\n等待接单中'} />
    </QVScaffold>
  )
}
