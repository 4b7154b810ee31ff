import { AppException, isRefusal, isUnanswered } from './app_exception'
import { LONG_MS, look } from './look'
import { markTold, sentenceOf } from './tell_failure'

/** `isDone` tells by what the server has now, when the error leaves that open. */
const settling = (isOpen: (error: unknown) => boolean) =>
  async (send: () => Promise<unknown>, isDone: () => Promise<boolean>): Promise<void> => {
    try {
      await send()
    } catch (error) {
      if (!isOpen(error)) throw error
      markTold(error) // nothing has failed yet
      const isFound = await look(isDone, LONG_MS)
      if (!isFound) throw new AppException(sentenceOf(error))
    }
  }

/** Sends what a server may carry out though its answer gets lost. */
export const settled = settling(isUnanswered)

/**
 * Sends what can be carried out only once, such as deleting something: after a lost answer, a second try is refused
 * because the first one has worked.
 */
export const settledOnce = settling((error) => isUnanswered(error) || isRefusal(error))

/** What a server has in a list, and what tells one from another. */
type Entry<T> = T & { readonly id: unknown }
type Entries<T> = () => Promise<readonly Entry<T>[]>

/**
 * Puts one more into a list that a server keeps, once, however often people try. After a lost answer the new entry itself
 * tells whether it has arrived: it wasn't there before, and `isIt`. Another phone may have added something else. One for
 * each thing to add, or for each list that is added to one by one.
 */
export class Addition {
  /** The ids before a try of which nobody knows. */
  #before: readonly unknown[] | null = null
  /** Tells what that try has brought, though people may have changed its name since. */
  #isIt: (entry: never) => boolean = () => true

  /** Whether such a try has arrived after all. Ask before people choose again what to add; `add` asks by itself. */
  async hasArrived<T>(entries: Entries<T>): Promise<boolean> {
    const isThere = await this.#find(entries) !== undefined
    if (isThere) this.#before = null
    return isThere
  }

  /**
   * Gives what such a try has brought after all: the details may have been changed since. `shown` is the list as people saw
   * it last, for when it can't be read now. Without either, nothing in it counts as new.
   */
  async add<T>(
    send: () => Promise<unknown>, entries: Entries<T>, isIt: (entry: T) => boolean = () => true, shown?: readonly Entry<T>[] | null,
  ): Promise<Entry<T> | undefined> {
    const earlier = await this.#find(entries)
    if (earlier) {
      this.#isIt = ({ id }: Entry<T>) => id === earlier.id
      return earlier
    }
    const before = this.#before ?? (await look(entries) ?? shown)?.map(({ id }) => id) ?? null
    await settled(send, async () => {
      this.#before = before
      this.#isIt = isIt
      return await this.#find(entries) !== undefined
    })
    this.#before = null
  }

  /** Forgets nothing: the caller may have given up by the time that the answer comes. */
  async #find<T>(entries: Entries<T>): Promise<Entry<T> | undefined> {
    const before = this.#before
    return before ? (await entries()).find((entry) => !before.includes(entry.id) && this.#isIt(entry as never)) : undefined
  }
}
