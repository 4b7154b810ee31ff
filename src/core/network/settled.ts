import { AppException, isRefusal, isUnanswered } from './app_exception'
import { look } from './look'
import { markTold, sentenceOf } from './tell_failure'

/** `isDone` tells by what the server has now, when the error leaves that open. */
const settling = (isOpen: (error: unknown) => boolean) =>
  async (send: () => Promise<unknown>, isDone: () => Promise<boolean>): Promise<void> => {
    try {
      await send()
    } catch (error) {
      if (!isOpen(error)) throw error
      markTold(error) // nothing has failed yet
      const isFound = await look(isDone)
      if (!isFound) throw new AppException(sentenceOf(error))
    }
  }

/** Sends what a server may carry out though its answer gets lost. */
export const settled = settling(isUnanswered)

/**
 * Sends what can be carried out only once, such as deleting something: who tries again, because nobody could tell how
 * the first try ended, is refused what has been done already.
 */
export const settledOnce = settling((error) => isUnanswered(error) || isRefusal(error))

/**
 * Puts one more into a list that a server keeps, once, however often people try: after a lost answer the length of the
 * list tells whether it has arrived. One for each thing to add, or for each list that is added to one by one.
 */
export class Addition {
  /** The length before a try of which nobody knows. */
  #before = Infinity

  /** Whether such a try has arrived after all. For who would have to choose again what to add: `add` asks by itself. */
  async hasArrived(count: () => Promise<number>): Promise<boolean> {
    const before = this.#before
    if (before === Infinity) return false
    const now = await count()
    this.#before = Infinity
    return now > before
  }

  async add(send: () => Promise<unknown>, count: () => Promise<number>): Promise<void> {
    if (await this.hasArrived(count)) return
    const before = await count()
    await settled(send, async () => {
      this.#before = before
      const isThere = await count() > before
      if (isThere) this.#before = Infinity
      return isThere
    })
  }
}
