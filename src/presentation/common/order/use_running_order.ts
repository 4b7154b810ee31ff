import { useEffect } from 'react'

import { useSeenAgain } from '@/core/navigation/page'
import type { ValueProvider } from '@/core/state/provider'
import { useListen } from '@/core/state/react'
import type { PushMessage } from '@/data/share/push/push_records'

import type { RunningOrder, RunningOrderNotifier } from './running_order_notifier'

/** Requests to the other party, which may have answered them meanwhile. */
interface Requests {
  handlePushMessage(message: PushMessage): void
  resume(): Promise<void>
}

/**
 * Keeps a running order up to date while its page is open: by each message about it, and by reading it whenever the person
 * comes back to the page or to the app, since any message can get lost.
 */
export function useRunningOrder(
  orderId: string, progress: Pick<RunningOrderNotifier<RunningOrder>, 'handlePushMessage' | 'load'>,
  messages: ValueProvider<PushMessage | null>, requests?: Requests,
): void {
  useEffect(() => void requests?.resume(), [requests])
  useSeenAgain(() => Promise.all([progress.load(), requests?.resume()]))
  useListen(messages, (message) => {
    if (!message || String(message.orderId) !== orderId) return
    progress.handlePushMessage(message)
    requests?.handlePushMessage(message)
  })
}
