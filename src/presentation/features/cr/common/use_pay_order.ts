import { useWatch } from '@/core/state/react'
import { crHomeRepositoryProvider } from '@/data/cr/home/cr_home_repository'
import type { PaymentMethod } from '@/data/share/pay/pay_records'
import { sharePayRepositoryProvider } from '@/data/share/pay/share_pay_repository'
import { OrderStatus } from '@/domain/order_status'
import { usePay } from '@/presentation/common/payment/use_pay'

/** What follows the payment, as far as it can be within moments. */
const PAID: readonly (number | null)[] = [OrderStatus.pendingAcceptance.id, OrderStatus.accepted.id]

/** Pays an order that waits for it. */
export function usePayOrder() {
  const pay = usePay()
  const payments = useWatch(sharePayRepositoryProvider)
  const home = useWatch(crHomeRepositoryProvider)
  return (orderId: number, method: Pick<PaymentMethod, 'id' | 'type' | 'needPassword'> | null) => pay({
    method,
    charge: (paymentPassword) => payments.executePayment({ orderId, paymentPassword, paymentMethodId: method?.id }),
    isPaid: async () => {
      const { recentOrder } = await home.getCRHomeInfo()
      return recentOrder?.id === String(orderId) && PAID.includes(recentOrder.statusId)
    },
  })
}
