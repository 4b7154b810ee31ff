import { usePage } from '@/core/navigation/page'
import { allOf } from '@/core/network/all_of'
import { LoadNotifier } from '@/core/state/load_notifier'
import { notifierProvider } from '@/core/state/provider'
import { crOrderRepositoryProvider } from '@/data/cr/order/cr_order_repository'
import type { PayResult } from '@/domain/pay_result'
import { selectPayment } from '@/presentation/common/payment/select_payment'

import { purchaseOf } from './order_purchase'
import { usePayOrder } from './use_pay_order'

/** By order id: the order as it is now, and how it can be paid. */
const unpaidOrderProvider = notifierProvider.family((ref, orderId: number) => {
  const orders = ref.watch(crOrderRepositoryProvider)
  return new LoadNotifier(async () => {
    const [order, methods] = await allOf([orders.getOrderDetail(orderId), orders.getPaymentMethod()])
    return { order, methods, method: methods.find(({ type }) => type === order.paymentType) ?? methods[0] ?? null }
  })
}, { autoDispose: true })

/** Pays an order that was left unpaid: first it asks how. `undefined` when that was put aside. */
export function usePayLater() {
  const page = usePage()
  const payOrder = usePayOrder()
  return async (orderId: number): Promise<PayResult | undefined> => {
    const chosen = await selectPayment(page, { of: unpaidOrderProvider(orderId), purchaseIn: ({ order }) => purchaseOf(order) })
    return chosen && payOrder(chosen.order, chosen.method)
  }
}
