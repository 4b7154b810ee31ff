import { valueProvider } from '@/core/state/provider'
import type { PushMessage } from '@/data/share/push/push_records'

/**
 * The last push message for each page, written by the push bridge only. A page hears of new ones with `useListen`; one
 * that is opened later doesn't hear of those before it.
 */
const slot = () => valueProvider<PushMessage | null>(null)

export const crHomePushProvider = slot()
export const crOrderDetailPushProvider = slot()
export const crOrderProgressPushProvider = slot()
export const cgHomePushProvider = slot()
export const cgOrderDetailPushProvider = slot()
export const cgOrderProgressPushProvider = slot()
/** What belongs to no page. */
export const generalPushMessageProvider = slot()
