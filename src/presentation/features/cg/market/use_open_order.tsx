import type { Overlay, Page } from '@/core/navigation/navigator'
import { usePage } from '@/core/navigation/page'
import { useNotifier } from '@/core/state/react'
import { ask } from '@/core/widgets/dialogs/ask'
import type { CgNearbyOrderResponse } from '@/data/cg/order/nearby_order_records'
import { OrderType } from '@/domain/order_type'
import { routes } from '@/presentation/routes'
import Cancelled from '~icons/material-symbols/cancel-outline-rounded'
import Taken from '~icons/material-symbols/check-circle-outline-rounded'
import Unknown from '~icons/material-symbols/help-outline-rounded'

import { CgOrderDetailBS } from './cg_order_detail_sheet'
import { cgOrderProvider, type TakeOutcome } from './cg_order_notifier'
import { useLoadOrders } from './nearby_orders'

const staysOpen = { outside: false, back: false }

async function tellTaken(page: Page, { orderId, orderType }: CgNearbyOrderResponse): Promise<void> {
  const order = { orderId: String(orderId) }
  const notice = { icon: <Taken aria-hidden />, title: '接单成功' }
  if (orderType !== OrderType.appointment.label) {
    if (await ask(page, { ...notice, yes: '开始订单' }, staysOpen)) void page.push(routes.cg_order_progress.at(order))
  } else if (await ask(page, { ...notice, yes: '查看订单', no: '继续接单', upright: true }, staysOpen)) {
    void page.push(routes.cg_order_detail.at(order))
  }
}

async function tellOutcome(page: Page, order: CgNearbyOrderResponse, outcome: TakeOutcome): Promise<void> {
  if (outcome.as === 'taken') return tellTaken(page, order)
  if (outcome.as === 'refused') {
    await ask(page, { icon: <Cancelled aria-hidden />, title: '接单失败', text: outcome.reason, yes: '返回接单' })
    return
  }
  const wantsToLook = await ask(page, {
    icon: <Unknown aria-hidden />,
    title: '暂时无法确认接单结果',
    text: '网络异常，订单可能已由您接下。请稍后在「我的订单」中确认。',
    yes: '我的订单',
    no: '返回接单',
    upright: true,
  })
  if (wantsToLook) void page.push(routes.cg_my_order.at())
}

/** Opens an order of the market to be read, and taken. */
export function useOpenOrder(): (order: CgNearbyOrderResponse) => void {
  const page = usePage()
  const market = useNotifier(cgOrderProvider)
  const loadOrders = useLoadOrders()
  const take = async (sheet: Overlay, order: CgNearbyOrderResponse) => {
    sheet.allow(staysOpen)
    const outcome = await market.takeOrder(order.orderId)
    sheet.close()
    void loadOrders({ anew: true })
    void tellOutcome(page, order, outcome)
  }
  return (order) => void page.showSheet((sheet) => (
    <CgOrderDetailBS order={order} onClose={() => sheet.close()} onTake={() => take(sheet, order)} />
  ), { drag: false, heights: { start: 0.9, rests: [0.5, 0.9], isFree: true } })
}
