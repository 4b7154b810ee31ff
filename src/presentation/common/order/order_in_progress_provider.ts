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

  /** For what is certain. A check that is on its way counts no more: its answer may tell how things were before. */
  setOrderInProgress(orderId: number, serviceName: string): void {
    this.#checks.cancel()
    this.update({ orderId, serviceName })
  }

  /** If another order is running, that one stays. */
  endOrder(orderId: number | null): void {
    if (orderId === this.state.orderId) this.setOrderInProgress(0, '')
    else this.#checks.cancel()
  }

  /** Asks which order is running. Never fails: without an answer, the known order stays, and the caller gets `null`. */
  async check(ask: () => Promise<OrderInProgress>): Promise<OrderInProgress | null> {
    const isWanted = this.#checks.start()
    try {
      // People find their running order only by this answer. So if it gets lost, the server is asked once more.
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
  ref.watch(uuidProvider) // the next person who signs in must not see this order
  return new OrderInProgressNotifier()
})
