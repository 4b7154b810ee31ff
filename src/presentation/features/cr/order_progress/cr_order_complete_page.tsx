import { useState } from 'react'

import { usePage } from '@/core/navigation/page'
import { UIHelpers } from '@/core/services/ui_helpers'
import { useWatch } from '@/core/state/react'
import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { crOrderProgressRepositoryProvider } from '@/data/cr/order_progress/cr_order_progress_repository'
import { OrderThanks } from '@/presentation/common/order/order_thanks'
import { type RouteArgs, routes } from '@/presentation/routes'

import { CrServiceResearchBS, type Research } from './cr_service_research_sheet'

/** Thanks the care receiver after the service, and asks them to rate it. */
export function CrOrderCompletePage({ orderId }: RouteArgs<'cr_order_complete'>) {
  const page = usePage()
  const order = useWatch(crOrderProgressRepositoryProvider(Number(orderId)))
  const [research, setResearch] = useState<Research>({ serviceScore: 0, cgScore: 0 })
  const openResearch = () => void page.showSheet((sheet) => (
    <CrServiceResearchBS
      known={research}
      onChanged={setResearch}
      onClose={() => sheet.close()}
      onSubmit={async (research) => {
        await order.submitResearch(research)
        sheet.close()
        UIHelpers.showToast('提交成功')
      }}
    />
  ))
  return (
    <OrderThanks thanks="感谢您的信任" note="完成服务调研，让我们能更好的为您提供服务!">
      <BaseOutlinedButton wide onPressed={openResearch}>服务调研</BaseOutlinedButton>
      <BaseOutlinedButton wide onPressed={() => page.replace(routes.cr_order_detail.at({ orderId }))}>订单详情</BaseOutlinedButton>
      <BaseButton wide onPressed={() => page.go(routes.cr_home.at())}>返回主页</BaseButton>
    </OrderThanks>
  )
}
