import { nameOf, QLogger } from '@/core/services/q_logger'
import { UIHelpers } from '@/core/services/ui_helpers'

import { FAILED, isRefusal, TransportFailure } from './app_exception'

const told = new WeakSet<object>()

/** No toast has to tell of this failure any more: the page shows it, or the person has left the page. */
export function markTold(error: unknown): void {
  if (error instanceof Error) told.add(error)
}

const isTold = (error: unknown) =>
  error instanceof Error && (told.has(error) || (error instanceof TransportFailure && error.needsNoToast))

/** Says in a toast what went wrong, once for each failure. */
export function tellFailure(error: unknown): void {
  if (isTold(error)) return
  markTold(error)
  QLogger.e(`失败: ${nameOf(error)}`)
  UIHelpers.showError(isRefusal(error) ? error.message : FAILED)
}

/** The sentence that a page shows in place of what could not be loaded: the server's own if it refused. */
export function sentenceOf(error: unknown): string {
  if (isRefusal(error)) return error.message
  const hasNoLine = error instanceof TransportFailure && (error.kind === 'timeout' || error.kind === 'connectionError')
  return hasNoLine ? '网络连接超时，请检查网络后重试' : FAILED
}
