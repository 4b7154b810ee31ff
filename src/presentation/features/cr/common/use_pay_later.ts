import { usePage } from '@/core/navigation/page'
import { useWatch } from '@/core/state/react'
import { crOrderRepositoryProvider } from '@/data/cr/order/cr_order_repository'
import type { PayResult } from '@/domain/pay_result'
import { selectPayment } from '@/presentation/common/payment/select_payment'

import { usePayOrder } from './use_pay_order'

/** Pays an order that was left unpaid: first it asks how. `undefined` when that was put aside. */
export function usePayLater() {
  const page = usePage()
  const orders = useWatch(crOrderRepositoryProvider)
  const payOrder = usePayOrder()
  return async (orderId: number, paymentType: number | null): Promise<PayResult | undefined> => {
    const methods = await orders.getPaymentMethod()
    const usual = methods.find(({ type }) => type === paymentType) ?? methods[0]
    const method = await selectPayment(page, methods, usual?.id)
    return method && payOrder(orderId, method)
  }
}
