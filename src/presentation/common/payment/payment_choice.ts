import { LoadNotifier } from '@/core/state/load_notifier'
import { notifierProvider } from '@/core/state/provider'
import { type CrOrderRepository, crOrderRepositoryProvider } from '@/data/cr/order/cr_order_repository'
import type { PaymentMethod } from '@/data/share/pay/pay_records'

export interface PaymentChoice {
  readonly methods: readonly PaymentMethod[]
  /** At first the person's default method, then the one that they chose last. */
  readonly method: PaymentMethod | null
}

/** The method for fees that come up during an order, and for whatever the wallet was too small for. */
class PaymentChoiceNotifier extends LoadNotifier<PaymentChoice> {
  constructor(orders: Pick<CrOrderRepository, 'getPaymentMethod'>) {
    super(async () => {
      const methods = await orders.getPaymentMethod()
      return { methods, method: this.state.data?.method ?? methods.find((method) => method.default) ?? null }
    })
  }

  onUpdatePayment(method: PaymentMethod | null): void {
    if (this.state.data) this.update({ data: { ...this.state.data, method } })
  }
}

export const paymentChoiceProvider = notifierProvider((ref) =>
  new PaymentChoiceNotifier(ref.watch(crOrderRepositoryProvider)), { autoDispose: true })
