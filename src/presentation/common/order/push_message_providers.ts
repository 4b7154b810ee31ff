import { valueProvider } from '@/core/state/provider'
import type { PushMessage } from '@/data/share/push/push_records'

/**
 * The last push message for each page. Only the push bridge writes it. A page hears of new messages by `useListen`, but not
 * of those that came before it was opened.
 */
const slot = () => valueProvider<PushMessage | null>(null)

export const crHomePushProvider = slot()
export const crOrderDetailPushProvider = slot()
export const crOrderProgressPushProvider = slot()
export const cgHomePushProvider = slot()
export const cgOrderDetailPushProvider = slot()
export const cgOrderProgressPushProvider = slot()
/** Messages that belong to no page. */
export const generalPushMessageProvider = slot()
