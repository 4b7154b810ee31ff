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

/** For what the order can go on without. */
export const orNothing = <T>(answer: Promise<T>): Promise<T | null> => answer.catch((error: unknown) => {
  markTold(error)
  QLogger.e(`加载失败: ${nameOf(error)}`)
  return null
})

export interface RunningOrder {
  /** How the booked time stands; `null` while the server hasn't told. */
  readonly serviceStatus: unknown
}

/** What a page shows beside the order, each with the way to read it. */
type Beside<T> = { readonly [Name in keyof T]?: () => Promise<T[Name]> }

/**
 * A running order as one of its two parties has it. A step counts by its answer, or, after that got lost, by a later look
 * at the order. Either way, what follows from it follows once, such as that the other party hears of it, whether or not
 * the page is still there.
 */
export abstract class RunningOrderNotifier<T extends RunningOrder> extends LoadNotifier<T> {
  readonly #parts: RunningOrderParts
  readonly #beside: Beside<T>
  /** What follows, once, as soon as a look at the order shows it. */
  readonly #awaited = new Map<string, { isSeen: () => boolean; follow: () => void }>()
  /** What the server has already, so that nobody has to sign or write twice. */
  readonly #sent = new Set<string>()
  #changes = 0
  #newest: Promise<void> | undefined
  /** How often the order was looked at, and which look is the newest that is shown. */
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

  /** What the other party has done, or the server. */
  abstract handlePushMessage(message: PushMessage): void

  /** Ends with an answer that is no older than this, also when somebody else has asked for it. */
  override async load(options?: { toast?: boolean }): Promise<void> {
    const mine = this.#looks + 1
    this.#newest = super.load(options)
    for (let load; this.#shown < mine && load !== this.#newest;) await (load = this.#newest)
    this.followSeen()
  }

  /** Asks how the booked time stands, unseen. */
  readServiceStatus(): Promise<void> {
    return this.readBeside('serviceStatus')
  }

  /** What is certain. */
  protected change(changes: Partial<T>): void {
    this.#changes++
    if (this.state.data) this.update({ data: { ...this.state.data, ...changes } })
  }

  protected tell({ code }: PushMessageType, requestId?: number): void {
    void this.#parts.push.sendNotification({ orderId: this.#parts.orderId, msgType: code, requestId })
  }

  /** The whole app knows that it runs no more. */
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
   * Takes a step; `follow` is what comes of it, and of the answer if there is one. After a lost answer the order itself
   * tells by `isTaken` whether it was taken. On a line that is dead for longer it can't: then a later look does, or the
   * next try, which may be refused what is done. Fails with what went wrong, after the order has been read again.
   */
  protected async step<R>(
    name: string, take: () => Promise<R>, isTaken?: () => boolean, follow: (answer?: R) => void = () => {},
  ): Promise<R | null> {
    const isAwaited = this.#awaited.has(name)
    try {
      const answer = await take()
      // A look may have been faster to show it, after an earlier try whose answer got lost.
      if (this.#awaited.delete(name) || !isAwaited) follow(answer)
      return answer
    } catch (error) {
      const isOpen = isTaken && (isUnanswered(error) || (isRefusal(error) && this.#awaited.has(name)))
      if (isOpen) this.whenSeen(name, isTaken, follow)
      const reading = this.load()
      if (!isOpen && !isRefusal(error)) throw error
      markTold(error) // nothing has failed yet
      await look(() => reading)
      if (!isOpen || this.#awaited.has(name)) throw new AppException(sentenceOf(error))
      return null
    }
  }

  /** Sends what goes by this name, unless the server has it. */
  protected async once(name: string, send: () => Promise<void>): Promise<void> {
    if (this.#sent.has(name)) return
    await this.step(name, send)
    this.#sent.add(name)
  }

  /** However often somebody looks, the page gets on: until a newer answer is there, an older one counts, too. */
  async #show(answer: Promise<T>, isWanted: () => boolean): Promise<T> {
    const [mine, changes] = [++this.#looks, this.#changes]
    const data = await answer
    const isNews = isWanted() || (mine > this.#shown && changes === this.#changes)
    if (isNews) this.#shown = mine
    if (isNews && !isWanted()) {
      if (!same(data, this.state.data)) this.#changes++ // a newer look may have been answered before
      this.update({ data })
    }
    return data
  }

  /** An answer that was on its way while something changed may tell how things were before: it is asked for again. */
  async #upToDate<R>(ask: () => Promise<R>, isWanted: () => boolean): Promise<R> {
    const changes = this.#changes
    const answer = await ask()
    return changes === this.#changes || !isWanted() ? answer : this.#upToDate(ask, isWanted)
  }

  /** Nobody waits for it, and it never fails: the last answer stays until there is another one. */
  protected async readBeside(name: keyof T, isWanted = () => true, order?: Promise<T>): Promise<void> {
    const answer = await this.#upToDate(() => orNothing(this.#beside[name]!()), isWanted)
    await order?.catch(() => {})
    if (answer !== null && isWanted() && this.state.data) this.update({ data: { ...this.state.data, [name]: answer } })
  }
}
