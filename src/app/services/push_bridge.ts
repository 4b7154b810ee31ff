import { routerProvider } from '@/app/router/app_router'
import { isForOthers } from '@/app/router/route_guard'
import type { Navigator } from '@/core/navigation/navigator'
import { shownTarget } from '@/core/navigation/stack'
import { nameOf, QLogger } from '@/core/services/q_logger'
import type { Reader } from '@/core/state/provider'
import { same } from '@/core/utils/same'
import { jpushServiceProvider } from '@/data/share/push/push_notifier'
import { PushMessage } from '@/data/share/push/push_records'
import { PushMessageType } from '@/domain/push_message_type'
import type { PushListener } from '@/platform/push'
import { routes } from '@/presentation/routes'
import { userRoleProvider } from '@/session/auth_provider'

import { pushMessageRoutingMatrix, type PushMessageRouteInfo } from './push_message_routing'

/** Brings every push message to the pages that it concerns, and a person who taps one to its order. */
export function startPushBridge(scope: Reader): Promise<void> {
  return scope.read(jpushServiceProvider).init(pushListener(scope, scope.read(routerProvider)))
}

export function pushListener(scope: Reader, navigator: Navigator): PushListener {
  const take = (findPayload: () => unknown, opened: boolean) => {
    try {
      const payload = findPayload()
      if (!payload) return
      const message = PushMessage.read(payload)
      const { routeName, providers } = pushMessageRoutingMatrix[PushMessageType.fromType(message.msgType).name]
      for (const provider of providers) scope.set(provider, message)
      if (opened && routeName && message.orderId) openOrder(scope, navigator, routeName, String(message.orderId))
    } catch (error) {
      QLogger.e(`Failed to handle push message: ${nameOf(error)}`)
    }
  }
  return {
    notificationReceived: (extras) => take(() => payloadIn(extras), false),
    notificationOpened: (extras) => take(() => payloadIn(extras), true),
    customMessageReceived: ({ content, message }) => take(() => parse(content ?? message), false),
    localNotificationOpened: (payload) => take(() => parse(payload), true),
  }
}

const parse = (text: string | null | undefined): unknown => (text ? JSON.parse(text) : null)

/** As a text among the extras, or the extras themselves. Notifications that have neither are not about an order. */
function payloadIn(extras: Record<string, unknown> | null): unknown {
  const inner = extras?.['cn.jpush.api.extras']
  if (inner) return parse(String(inner))
  return extras?.msg_type || extras?.order_id ? extras : null
}

/** Opens nothing for who is there already; for a caregiver, the same page with another order counts as there. */
function openOrder(
  scope: Reader, navigator: Navigator, name: NonNullable<PushMessageRouteInfo['routeName']>, orderId: string,
): void {
  const location = routes[name].at({ orderId })
  if (isForOthers(scope.read(userRoleProvider), location)) return
  const shown = shownTarget(navigator.stack)
  if (shown?.name === name && (name.startsWith('cg_') || same(shown.args, { orderId }))) return
  QLogger.i(`[JPush] Navigating to ${name} for message.`)
  void navigator.push(location)
}
