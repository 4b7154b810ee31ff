import { AppException, isRefusal, isUnanswered } from './app_exception'
import { look } from './look'
import { markTold, sentenceOf } from './tell_failure'

/** After a refusal, too: a second try may be refused because the first one has worked. */
export const mayHaveWorked = (error: unknown): boolean => isUnanswered(error) || isRefusal(error)

/**
 * Sends something whose answer may get lost, and fails when it hasn't arrived. Before anybody hears of a failure that leaves
 * this open, `isDone` tells by what the server has now. `false`: nobody can tell, and people have to find out before it is
 * sent again.
 */
export async function sendOnce(
  send: () => Promise<unknown>, isDone: () => Promise<boolean | void> = async () => {}, isOpen = isUnanswered,
): Promise<boolean> {
  try {
    await send()
    return true
  } catch (error) {
    if (!isOpen(error)) throw error
    markTold(error) // nothing has failed yet
    const isFound = await look(isDone)
    if (isFound) return true
    if (isFound === undefined && isUnanswered(error)) return false
    throw new AppException(sentenceOf(error))
  }
}

/** Sends a change: where nobody can tell, it may simply be sent again. A refusal is told at once. */
export async function settled(
  send: () => Promise<unknown>, isDone: () => Promise<boolean | void>, isOpen = isUnanswered,
): Promise<void> {
  if (!await sendOnce(send, isDone, isOpen)) throw new AppException('没有收到答复，请检查网络后重试')
}

/** Sends what can be carried out only once, such as a deletion. */
export const settledOnce = (send: () => Promise<unknown>, isDone: () => Promise<boolean | void>): Promise<void> =>
  settled(send, isDone, mayHaveWorked)

/**
 * Adds something to a list, where a second try would add it twice. What proves that it has arrived is an entry that wasn't
 * there before, and `isIt`: another phone may have added something else.
 */
export async function addTo<T extends { readonly id: unknown }>(
  list: () => Promise<readonly T[]>, send: () => Promise<unknown>, isIt: (entry: T) => boolean = () => true,
): Promise<void> {
  const before = await look(list)
  const isThere = async () =>
    before && (await list()).some((entry) => isIt(entry) && before.every(({ id }) => id !== entry.id))
  if (!await sendOnce(send, isThere)) throw new AppException('没有收到答复，可能已添加，请先查看')
}
