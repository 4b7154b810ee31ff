import { AppException, isRefusal, isUnanswered } from './app_exception'
import { look } from './look'
import { markTold, sentenceOf } from './tell_failure'

/** Whether a change may have arrived, even after a refusal: a second try may be refused because the first has worked. */
export const mayHaveWorked = (error: unknown): boolean => isUnanswered(error) || isRefusal(error)

/**
 * Sends something whose answer may get lost. Then `isDone` reads from the server whether it has arrived. Answers `true` if
 * it has, and throws if it hasn't. `false` means that this can't be found out: then the person has to look before it is sent
 * again. `isOpen` says after which errors it may have arrived all the same.
 */
export async function sendOnce(
  send: () => Promise<unknown>, isDone: () => Promise<boolean | void> = async () => {}, isOpen = isUnanswered,
): Promise<boolean> {
  try {
    await send()
    return true
  } catch (error) {
    if (!isOpen(error)) throw error
    markTold(error) // it may have worked: no toast tells of a failure yet
    const isFound = await look(isDone)
    if (isFound) return true
    if (isFound === undefined && isUnanswered(error)) return false
    throw new AppException(sentenceOf(error))
  }
}

/**
 * Sends a change that does no harm when it is sent again. Throws if it hasn't arrived or that can't be found out, and after
 * a refusal at once.
 */
export async function settled(
  send: () => Promise<unknown>, isDone: () => Promise<boolean | void>, isOpen = isUnanswered,
): Promise<void> {
  if (!await sendOnce(send, isDone, isOpen)) throw new AppException('没有收到答复，请检查网络后重试')
}

/** Like `settled`, for what can be done only once, such as a deletion. Here `isDone` looks after a refusal, too. */
export const settledOnce = (send: () => Promise<unknown>, isDone: () => Promise<boolean | void>): Promise<void> =>
  settled(send, isDone, mayHaveWorked)

/**
 * Adds an entry to a list, where a second try would add it twice. After a lost answer the list is read again. The entry has
 * arrived if the list has a new one that fits `isIt`: another phone may have added something else.
 */
export async function addTo<T extends { readonly id: unknown }>(
  list: () => Promise<readonly T[]>, send: () => Promise<unknown>, isIt: (entry: T) => boolean = () => true,
): Promise<void> {
  const before = await look(list)
  const isThere = async () =>
    before && (await list()).some((entry) => isIt(entry) && before.every(({ id }) => id !== entry.id))
  if (!await sendOnce(send, isThere)) throw new AppException('没有收到答复，请检查网络，并先查看是否已添加')
}
