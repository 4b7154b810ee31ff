import { AppException, isRefusal, isUnanswered } from '@/core/network/app_exception'
import { markTold, sentenceOf } from '@/core/network/tell_failure'
import { nameOf, QLogger } from '@/core/services/q_logger'
import { LoadNotifier } from '@/core/state/load_notifier'
import type { PushNotifier } from '@/data/share/push/push_notifier'
import type { PushMessage } from '@/data/share/push/push_records'
import type { PushMessageType } from '@/domain/push_message_type'

import type { OrderInProgressNotifier } from './order_in_progress_provider'

export interface RunningOrderParts {
  orderId: number
  push: Pick<PushNotifier, 'sendNotification'>
  running: OrderInProgressNotifier
}

/** For what the order can go on without. */
export const orNothing = <T>(answer: Promise<T>): Promise<T | null> => answer.catch((error: unknown) => {
  markTold(error)
  QLogger.e(`加载失败: ${nameOf(error)}`)
  return null
})

/**
 * A running order as one of its two parties has it. Each step fails with what went wrong, after the order has been read
 * again: it may have been taken already. The other party is told by the step itself, whether or not the page is still there.
 */
export abstract class RunningOrderNotifier<T extends object> extends LoadNotifier<T> {
  readonly #parts: RunningOrderParts
  /** What the server has already, so that nobody has to sign or write twice. */
  readonly #sent = new Set<string>()
  /** Steps that the server may have taken without an answer. */
  readonly #open = new Set<string>()
  /** What the other party is to hear of a step that is on its way, or open. */
  readonly #untold = new Map<string, { isTaken: () => boolean; tell: () => void }>()

  constructor(parts: RunningOrderParts, read: () => Promise<T>) {
    super(read)
    this.#parts = parts
  }

  /** What the other party has done, or the server. */
  abstract handlePushMessage(message: PushMessage): void

  override async load(options?: { isDrawn?: boolean }): Promise<void> {
    await super.load(options)
    for (const [name, { isTaken }] of this.#untold) if (isTaken()) this.#tellOf(name)
  }

  protected change(changes: Partial<T>): void {
    if (this.state.data) this.update({ data: { ...this.state.data, ...changes } })
  }

  protected tell({ code }: PushMessageType, requestId?: number): void {
    void this.#parts.push.sendNotification({ orderId: this.#parts.orderId, msgType: code, requestId })
  }

  /** The whole app knows that it runs no more. */
  protected end(): void {
    this.#parts.running.endOrder(this.#parts.orderId)
  }

  #tellOf(name: string): void {
    const { tell } = this.#untold.get(name) ?? {}
    this.#untold.delete(name)
    tell?.()
  }

  /**
   * After a lost answer the order itself tells whether the step of this name was taken, by `isTaken`. On a line that is
   * dead for longer it can't: then the next try may be refused what is done, and the order is asked again. What nobody
   * else can do has its `tell` here: the other party hears of it once, even if only a later look at the order shows it.
   */
  protected async step<R>(
    name: string, take: () => Promise<R>, isTaken?: () => boolean, tell?: () => void,
  ): Promise<R | null> {
    if (isTaken && tell) this.#untold.set(name, { isTaken, tell })
    try {
      const answer = await take()
      this.#tellOf(name)
      return answer
    } catch (error) {
      const reading = this.load({ isDrawn: true })
      if (!isTaken || !(isUnanswered(error) || (isRefusal(error) && this.#open.has(name)))) {
        this.#untold.delete(name)
        throw error
      }
      markTold(error) // nothing has failed yet
      this.#open.add(name)
      await reading
      if (isTaken()) return null
      throw new AppException(sentenceOf(error))
    }
  }

  /** Sends what goes by this name, unless the server has it. */
  protected async once(name: string, send: () => Promise<void>): Promise<void> {
    if (this.#sent.has(name)) return
    await this.step(name, send)
    this.#sent.add(name)
  }
}
