import { AppException, isUnanswered } from './app_exception'
import { markTold, sentenceOf } from './tell_failure'

/** Sends what a server may carry out though its answer gets lost: then `isDone` tells, by what the server has now. */
export async function settled(send: () => Promise<unknown>, isDone: () => Promise<boolean>): Promise<void> {
  try {
    await send()
  } catch (error) {
    if (!isUnanswered(error)) throw error
    markTold(error) // nothing has failed yet
    if (!await isDone()) throw new AppException(sentenceOf(error))
  }
}

/**
 * Puts one more into a list that a server keeps, once, however often people try: after a lost answer the length of the
 * list tells whether it has arrived. One for each thing to add.
 */
export class Addition {
  /** The length before a try of which nobody knows. */
  #before = Infinity

  async add(send: () => Promise<void>, count: () => Promise<number>): Promise<void> {
    const before = await count()
    if (before > this.#before) return
    this.#before = Infinity
    await settled(send, async () => {
      this.#before = before
      return await count() > before
    })
  }
}
