import { useEffect } from 'react'

import { usePage, useUncovered } from '@/core/navigation/page'
import type { ValueProvider } from '@/core/state/provider'
import { useListen } from '@/core/state/react'
import type { PushMessage } from '@/data/share/push/push_records'
import { onAppReturn } from '@/platform/app_return'

import type { RunningOrderNotifier } from './running_order_notifier'

/**
 * Keeps a running order up to date while its page is open: by each message about it, and unseen whenever somebody comes
 * back to the page or to the app, since any message can get lost.
 */
export function useRunningOrder(
  orderId: string, progress: Pick<RunningOrderNotifier<object>, 'handlePushMessage' | 'load'>,
  messages: ValueProvider<PushMessage | null>,
): void {
  const page = usePage()
  useUncovered(() => void page.load(() => progress.load({ isDrawn: true })))
  useEffect(() => onAppReturn(() => void page.load(() => progress.load({ isDrawn: true }))), [page, progress])
  useListen(messages, (message) => {
    if (message && String(message.orderId) === orderId) progress.handlePushMessage(message)
  })
}
