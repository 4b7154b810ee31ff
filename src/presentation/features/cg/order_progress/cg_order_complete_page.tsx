import { usePage } from '@/core/navigation/page'
import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { OrderThanks } from '@/presentation/common/order/order_thanks'
import { type RouteArgs, routes } from '@/presentation/routes'

export function CgOrderCompletePage({ orderId }: RouteArgs<'cg_order_complete'>) {
  const page = usePage()
  return (
    <OrderThanks thanks="感谢您的服务">
      <BaseOutlinedButton wide onPressed={() => page.replace(routes.cg_order_detail.at({ orderId }))}>订单详情</BaseOutlinedButton>
      <BaseOutlinedButton wide onPressed={() => page.go(routes.cg_order.at())}>继续接单</BaseOutlinedButton>
      <BaseButton wide onPressed={() => page.go(routes.cg_home.at())}>返回主页</BaseButton>
    </OrderThanks>
  )
}
