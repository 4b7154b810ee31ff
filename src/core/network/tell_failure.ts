import { nameOf, QLogger } from '@/core/services/q_logger'
import { UIHelpers } from '@/core/services/ui_helpers'

import { FAILED, isRefusal, TransportFailure } from './app_exception'

const told = new WeakSet<object>()

/** Nobody needs to hear of this failure any more: they see it in the place of what is missing, or have gone. */
export function markTold(error: unknown): void {
  if (error instanceof Error) told.add(error)
}

const isTold = (error: unknown) =>
  error instanceof Error && (told.has(error) || (error instanceof TransportFailure && error.needsNoWord))

/** Says what went wrong, once for each failure. */
export function tellFailure(error: unknown): void {
  if (isTold(error)) return
  markTold(error)
  QLogger.e(`失败: ${nameOf(error)}`)
  UIHelpers.showError(isRefusal(error) ? error.message : FAILED)
}

/** What stands in the place of something that could not be loaded: the server's own words where it gave any. */
export function sentenceOf(error: unknown): string {
  if (isRefusal(error)) return error.message
  const hasNoLine = error instanceof TransportFailure && (error.kind === 'timeout' || error.kind === 'connectionError')
  return hasNoLine ? '网络连接超时，请检查网络后重试' : FAILED
}
