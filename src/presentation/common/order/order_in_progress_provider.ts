import { isUnanswered } from '@/core/network/app_exception'
import { nameOf, QLogger } from '@/core/services/q_logger'
import { Latest, Notifier } from '@/core/state/notifier'
import { notifierProvider } from '@/core/state/provider'
import { uuidProvider } from '@/session/auth_provider'

/** The one running order; id 0 means that there is none. */
export interface OrderInProgress {
  readonly orderId: number
  readonly serviceName: string
}

export class OrderInProgressNotifier extends Notifier<OrderInProgress> {
  readonly #checks = new Latest()

  constructor() {
    super({ orderId: 0, serviceName: '' })
  }

  /** What is certain: a check on its way may still answer with how things were before. */
  setOrderInProgress(orderId: number, serviceName: string): void {
    this.#checks.cancel()
    this.update({ orderId, serviceName })
  }

  /** An order that ends says nothing about another one that runs. */
  endOrder(orderId: number | null): void {
    if (orderId === this.state.orderId) this.setOrderInProgress(0, '')
    else this.#checks.cancel()
  }

  /** Asks which order is running. Never fails: without an answer it stays what it was, and `null` comes back. */
  async check(ask: () => Promise<OrderInProgress>): Promise<OrderInProgress | null> {
    const isWanted = this.#checks.start()
    try {
      // Nothing else leads to a running order, so a single lost answer must not hide it.
      const found = await ask().catch((error: unknown) => {
        if (isUnanswered(error) && isWanted()) return ask()
        throw error
      })
      if (!isWanted()) return null
      this.update(found)
      return found
    } catch (error) {
      QLogger.e(`检查进行中订单失败: ${nameOf(error)}`)
      return null
    }
  }

  protected override onDispose(): void {
    this.#checks.cancel()
  }
}

export const orderInProgressProvider = notifierProvider((ref) => {
  ref.watch(uuidProvider) // the next person has no part in this one's order
  return new OrderInProgressNotifier()
})
