import { LoadNotifier } from '@/core/state/load_notifier'
import { notifierProvider } from '@/core/state/provider'
import { type CrOrderRepository, crOrderRepositoryProvider } from '@/data/cr/order/cr_order_repository'
import type { PaymentMethod } from '@/data/share/pay/pay_records'

export interface PaymentChoice {
  readonly methods: readonly PaymentMethod[]
  /** At first the usual one, then what was chosen last. */
  readonly method: PaymentMethod | null
}

/** How the requests of an order are paid, and whatever the wallet couldn't pay. */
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
