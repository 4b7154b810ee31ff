import { AppException, isRefusal, isUnanswered } from '@/core/network/app_exception'
import { look } from '@/core/network/look'
import { markTold, sentenceOf } from '@/core/network/tell_failure'
import { nameOf, QLogger } from '@/core/services/q_logger'
import { LoadNotifier } from '@/core/state/load_notifier'
import { same } from '@/core/utils/same'
import type { PushNotifier } from '@/data/share/push/push_notifier'
import type { PushMessage } from '@/data/share/push/push_records'
import type { PushMessageType } from '@/domain/push_message_type'

import type { OrderInProgressNotifier } from './order_in_progress_provider'

export interface RunningOrderParts {
  orderId: number
  push: Pick<PushNotifier, 'sendNotification'>
  running: OrderInProgressNotifier
}

/** No message tells of the failure. For what a page can do without. */
export const nullOnFailure = <T>(answer: Promise<T>): Promise<T | null> => answer.catch((error: unknown) => {
  markTold(error)
  QLogger.e(`加载失败: ${nameOf(error)}`)
  return null
})

export interface RunningOrder {
  /** How the booked time stands; `null` while the server hasn't told. */
  readonly serviceStatus: unknown
}

/** Parts of `T` that have calls of their own. The page shows the order before these have been answered. */
type Beside<T> = { readonly [Name in keyof T]?: () => Promise<T[Name]> }

/**
 * A running order, as one of its two parties sees it. A step is known to be taken by the server's answer, or if that got
 * lost, as soon as the order shows it. Then its consequences follow once, such as a message to the other party, even if the
 * person has left the page by then.
 */
export abstract class RunningOrderNotifier<T extends RunningOrder> extends LoadNotifier<T> {
  readonly #parts: RunningOrderParts
  readonly #beside: Beside<T>
  /** What waits until the order shows something: as soon as `isSeen` answers true, `follow` runs, once. */
  readonly #awaited = new Map<string, { isSeen: () => boolean; follow: () => void }>()
  /** Names of what the server has received, such as a signature: a person who tries again doesn't have to repeat it. */
  readonly #sent = new Set<string>()
  #changes = 0
  #newest: Promise<void> | undefined
  /** How often the order has been read, and the number of the newest reading that the page shows. */
  #looks = 0
  #shown = 0

  constructor(parts: RunningOrderParts, read: (isWanted: () => boolean) => Promise<T>, beside: Beside<T>) {
    super((isWanted) => {
      const order = this.#show(this.#upToDate(() => read(isWanted), isWanted), isWanted)
      for (const name in beside) void this.readBeside(name, isWanted, order)
      return order
    })
    this.#parts = parts
    this.#beside = beside
  }

  /** Takes in a message about this order: the other party or the server has done something. */
  abstract handlePushMessage(message: PushMessage): void

  /** Ends once the page shows this reading of the order or a newer one, which may have been started elsewhere. */
  override async load(options?: { toast?: boolean }): Promise<void> {
    const mine = this.#looks + 1
    this.#newest = super.load(options)
    for (let load; this.#shown < mine && load !== this.#newest;) await (load = this.#newest)
    this.followSeen()
  }

  /** Asks how the booked time stands. Meanwhile the page doesn't look as if it were loading. */
  readServiceStatus(): Promise<void> {
    return this.readBeside('serviceStatus')
  }

  /** Shows something that is certain. Answers that are on their way may be older, and are asked for again. */
  protected change(changes: Partial<T>): void {
    this.#changes++
    if (this.state.data) this.update({ data: { ...this.state.data, ...changes } })
  }

  protected tell({ code }: PushMessageType, requestId?: number): void {
    void this.#parts.push.sendNotification({ orderId: this.#parts.orderId, msgType: code, requestId })
  }

  /** Tells the whole app that this order is no longer running. */
  protected end(): void {
    this.#parts.running.endOrder(this.#parts.orderId)
  }

  protected whenSeen(name: string, isSeen: () => boolean, follow: () => void): void {
    this.#awaited.set(name, { isSeen, follow })
  }

  protected followSeen(): void {
    for (const [name, { isSeen, follow }] of this.#awaited) {
      if (isSeen() && this.#awaited.delete(name)) follow()
    }
  }

  /**
   * Takes a step, then calls `follow` once, with the answer if there is one. If the answer got lost, the order is read again
   * and `isTaken` tells whether the step was taken. If the order can't be read either, the step stays open under its `name`
   * until a later reading shows it. A next try may then be refused, because the step was taken before. Fails with what went
   * wrong, after the order has been read again.
   */
  protected async step<R>(
    name: string, take: () => Promise<R>, isTaken?: () => boolean, follow: (answer?: R) => void = () => {},
  ): Promise<R | null> {
    const isAwaited = this.#awaited.has(name)
    try {
      const answer = await take()
      // If the answer to an earlier try got lost, a reading of the order may have called `follow` already.
      if (this.#awaited.delete(name) || !isAwaited) follow(answer)
      return answer
    } catch (error) {
      const isOpen = isTaken && (isUnanswered(error) || (isRefusal(error) && this.#awaited.has(name)))
      if (isOpen) this.whenSeen(name, isTaken, follow)
      const reading = this.load()
      if (!isOpen && !isRefusal(error)) throw error
      markTold(error) // no message yet: the order may show that the step was taken
      await look(() => reading)
      if (!isOpen || this.#awaited.has(name)) throw new AppException(sentenceOf(error))
      return null
    }
  }

  /** Sends something under a name, unless the server has received it before. */
  protected async once(name: string, send: () => Promise<void>): Promise<void> {
    if (this.#sent.has(name)) return
    await this.step(name, send)
    this.#sent.add(name)
  }

  /**
   * Shows an answer even if another reading has started since, as long as no newer answer is shown: otherwise a page that
   * is read often would never change.
   */
  async #show(answer: Promise<T>, isWanted: () => boolean): Promise<T> {
    const [mine, changes] = [++this.#looks, this.#changes]
    const data = await answer
    const isNews = isWanted() || (mine > this.#shown && changes === this.#changes)
    if (isNews) this.#shown = mine
    if (isNews && !isWanted()) {
      if (!same(data, this.state.data)) this.#changes++ // a newer reading may have reached the server first: it asks again
      this.update({ data })
    }
    return data
  }

  /** Asks again if something has changed before the answer came: it may tell how things were before that. */
  async #upToDate<R>(ask: () => Promise<R>, isWanted: () => boolean): Promise<R> {
    const changes = this.#changes
    const answer = await ask()
    return changes === this.#changes || !isWanted() ? answer : this.#upToDate(ask, isWanted)
  }

  /** Reads one part beside the order. Never fails: without an answer, the last one stays. */
  protected async readBeside(name: keyof T, isWanted = () => true, order?: Promise<T>): Promise<void> {
    const answer = await this.#upToDate(() => nullOnFailure(this.#beside[name]!()), isWanted)
    await order?.catch(() => {})
    if (answer !== null && isWanted() && this.state.data) this.update({ data: { ...this.state.data, [name]: answer } })
  }
}
