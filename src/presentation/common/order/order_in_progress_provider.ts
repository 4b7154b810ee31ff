import { Notifier } from '@/core/state/notifier'
import { notifierProvider } from '@/core/state/provider'
import { uuidProvider } from '@/session/auth_provider'

/** The one running order; id 0 means that there is none. */
export interface OrderInProgress {
  readonly orderId: number
  readonly serviceName: string
}

export class OrderInProgressNotifier extends Notifier<OrderInProgress> {
  constructor() {
    super({ orderId: 0, serviceName: '' })
  }

  setOrderInProgress(orderId: number, serviceName: string): void {
    this.update({ orderId, serviceName })
  }
}

export const orderInProgressProvider = notifierProvider((ref) => {
  ref.watch(uuidProvider) // the next person has no part in this one's order
  return new OrderInProgressNotifier()
})
