import { usePage } from '@/core/navigation/page'
import { allOf } from '@/core/network/all_of'
import { LoadNotifier } from '@/core/state/load_notifier'
import { notifierProvider } from '@/core/state/provider'
import type { CrOrderDetailResponse } from '@/data/cr/order/cr_order_detail_records'
import { crOrderRepositoryProvider } from '@/data/cr/order/cr_order_repository'
import { OrderStatus } from '@/domain/order_status'
import type { PayResult } from '@/domain/pay_result'
import { selectPayment } from '@/presentation/common/payment/select_payment'

import { purchaseOf } from './order_purchase'
import { usePayOrder } from './use_pay_order'

/** An unpaid order as the server has it now, with the methods to pay it. */
const unpaidOrderProvider = notifierProvider.family((ref, orderId: number) => {
  const orders = ref.watch(crOrderRepositoryProvider)
  return new LoadNotifier(async () => {
    const [order, methods] = await allOf([orders.getOrderDetail(orderId), orders.getPaymentMethod()])
    return { order, methods, method: methods.find(({ type }) => type === order.paymentType) ?? methods[0] ?? null }
  })
}, { autoDispose: true })

/** Another phone may have paid or cancelled the order since this phone read it. */
const purchaseIn = ({ order }: { order: CrOrderDetailResponse }) =>
  ({ ...purchaseOf(order), ...(order.orderStatus !== OrderStatus.pendingPayment.id && { obstacle: '订单状态已更新，无需支付' }) })

/** Asks for the method, and pays an order that was left unpaid. `undefined`: the person has put the payment off. */
export function usePayLater() {
  const page = usePage()
  const payOrder = usePayOrder()
  return async (orderId: number): Promise<PayResult | undefined> => {
    const chosen = await selectPayment(page, { of: unpaidOrderProvider(orderId), purchaseIn })
    return chosen && payOrder(chosen.order, chosen.method)
  }
}
