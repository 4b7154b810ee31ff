import { usePage } from '@/core/navigation/page'
import { BaseButton } from '@/core/widgets/buttons/base_button'
import { Done } from '@/core/widgets/notice/done'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'
import { routes } from '@/presentation/routes'

export function CrMembershipPurchaseSuccessPage() {
  const page = usePage()
  return (
    <QVScaffold
      showBack={false}
      foot={<BaseButton wide onPressed={() => page.replace(routes.cr_my_membership.at())}>前往我的会员</BaseButton>}
    >
      <Done title="会员购买成功" />
    </QVScaffold>
  )
}
