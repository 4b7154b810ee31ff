import { useWatch } from '@/core/state/react'
import type { CrOrderDetailResponse } from '@/data/cr/order/cr_order_detail_records'
import { crOrderRepositoryProvider } from '@/data/cr/order/cr_order_repository'
import type { PaymentMethod } from '@/data/share/pay/pay_records'
import { sharePayRepositoryProvider } from '@/data/share/pay/share_pay_repository'
import { OrderStatus } from '@/domain/order_status'
import { usePay } from '@/presentation/common/payment/use_pay'

import { useRememberStatus } from './known_status'
import { purchaseOf } from './order_purchase'

/** The statuses that an order can have just after its payment. A caregiver may accept it within moments. */
const AFTER_PAYMENT: readonly number[] = [OrderStatus.pendingAcceptance.id, OrderStatus.accepted.id]

/** Pays an order that waits for its payment. */
export function usePayOrder() {
  const pay = usePay()
  const remember = useRememberStatus()
  const payments = useWatch(sharePayRepositoryProvider)
  const orders = useWatch(crOrderRepositoryProvider)
  return async (order: CrOrderDetailResponse, method: Pick<PaymentMethod, 'id' | 'type' | 'needPassword'> | null) => {
    const result = await pay({
      purchase: purchaseOf(order),
      method,
      charge: (method, paymentPassword) =>
        payments.executePayment({ orderId: order.orderId, paymentPassword, paymentMethodId: method?.id }),
      isPaid: async () => AFTER_PAYMENT.includes((await orders.getOrderDetail(order.orderId)).orderStatus),
    })
    if (result === 'success') remember(order.orderId, OrderStatus.pendingAcceptance)
    return result
  }
}
