import type { ValueProvider } from '@/core/state/provider'
import type { PushMessage } from '@/data/share/push/push_records'
import type { PushMessageType } from '@/domain/push_message_type'
import {
  cgHomePushProvider, cgOrderDetailPushProvider, cgOrderProgressPushProvider, crHomePushProvider,
  crOrderDetailPushProvider, crOrderProgressPushProvider, generalPushMessageProvider,
} from '@/presentation/common/order/push_message_providers'

export interface PushMessageRouteInfo {
  /** The page that a tap on the notification opens. */
  readonly routeName?: 'cr_order_progress' | 'cr_order_detail' | 'cg_order_progress' | 'cg_order_detail' | 'cg_order'
  /** Each page that gets the message watches one of these. */
  readonly providers: readonly ValueProvider<PushMessage | null>[]
}

const crPages = [crOrderProgressPushProvider, crOrderDetailPushProvider, crHomePushProvider]
const cgPages = [cgOrderProgressPushProvider, cgOrderDetailPushProvider, cgHomePushProvider]

const crProgress: PushMessageRouteInfo = { routeName: 'cr_order_progress', providers: [crOrderProgressPushProvider] }
const crDetail: PushMessageRouteInfo = { routeName: 'cr_order_detail', providers: [crOrderDetailPushProvider, crHomePushProvider] }
const crEnd: PushMessageRouteInfo = { routeName: 'cr_order_detail', providers: crPages }
const cgProgress: PushMessageRouteInfo = { routeName: 'cg_order_progress', providers: [cgOrderProgressPushProvider] }
const cgEnd: PushMessageRouteInfo = { routeName: 'cg_order_detail', providers: cgPages }
const cgConsent: PushMessageRouteInfo = { routeName: 'cg_order', providers: cgPages }
const general: PushMessageRouteInfo = { providers: [generalPushMessageProvider] }

/** For each type of message: the page that a tap opens, and the pages that get the message. */
export const pushMessageRoutingMatrix: Readonly<Record<PushMessageType['name'], PushMessageRouteInfo>> = {
  cgOrderStart: { routeName: 'cr_order_progress', providers: crPages },
  cgOrderComplete: crEnd,
  cgOrderAbnormalTermination: crEnd,
  cgSetOutHome: crProgress,
  cgSetOutHospital: crProgress,
  cgSetOutBackHome: crProgress,
  cgArrivedHome: crProgress,
  cgArrivedHospital: crProgress,
  cgArrivedBackHome: crProgress,
  cgPaymentAuthorizationRequest: crProgress,
  cgConvertAuthorizationRequest: crProgress,
  cgOrderAccept: crDetail,
  sysOrderNotAcceptedReminder: crDetail,
  crOrderServiceStart: crProgress,
  crOrderServiceEnd: crProgress,
  crOrderServiceEndReminder: crProgress,
  crOrderOvertimeReminder: crProgress,
  crOvertimeAuthorizationRequest: crProgress,
  crOrderComplete: cgEnd,
  crOrderCancellation: cgEnd,
  crOrderAbnormalTermination: cgEnd,
  crPaymentAuthorizationResult: cgConsent,
  crConvertAuthorizationResult: cgConsent,
  cgOvertimeAuthorizationResult: cgProgress,
  cgOrderServiceEndReminder: cgProgress,
  cgOrderOvertimeReminder: cgProgress,
  crNewOrderAssigned: general,
  unknown: general,
}
