import { routerProvider } from '@/app/router/app_router'
import { isForOthers } from '@/app/router/route_guard'
import type { Navigator } from '@/core/navigation/navigator'
import { isPage, shownTarget } from '@/core/navigation/stack'
import { nameOf, QLogger } from '@/core/services/q_logger'
import { UIHelpers } from '@/core/services/ui_helpers'
import type { ProviderScope } from '@/core/state/provider'
import { same } from '@/core/utils/same'
import { jpushServiceProvider, pushNotifierProvider } from '@/data/share/push/push_notifier'
import { PushMessage } from '@/data/share/push/push_records'
import { PushMessageType } from '@/domain/push_message_type'
import type { PushListener } from '@/platform/push'
import { routes } from '@/presentation/routes'
import { authProvider, userRoleProvider, uuidProvider } from '@/session/auth_provider'
import { isSamePerson } from '@/session/user_entity'

import { pushMessageRoutingMatrix, type PushMessageRouteInfo } from './push_message_routing'

/** Hands every push message to the pages that it concerns. When the person taps one, its order opens. */
export function startPushBridge(scope: ProviderScope): Promise<void> {
  const push = scope.read(jpushServiceProvider)
  // After a session has ended, another person may hold the phone. It shows no messages until the same person is back.
  scope.listen(authProvider, ({ user }, before) => {
    if (!user.uuid) push.receive(false)
    else if (before.awaited && isSamePerson(before.awaited, user)) {
      push.receive(true)
      // The session may have expired before the device was registered, and the home page, which does that, may be covered.
      if (user.registerStatus) void scope.read(pushNotifierProvider.notifier).registerDevice()
    }
  })
  return push.init(pushListener(scope, scope.read(routerProvider))).finally(() => {
    if (scope.read(authProvider).awaited) push.receive(false) // it may have expired before the listener was there
  })
}

export function pushListener(scope: ProviderScope, navigator: Navigator): PushListener {
  const take = (findPayload: () => unknown, opened: boolean) => {
    try {
      const payload = findPayload()
      if (!payload || !scope.read(uuidProvider)) return // the person for whom it was has signed out
      const message = PushMessage.read(payload)
      const { routeName, providers } = pushMessageRoutingMatrix[PushMessageType.fromType(message.msgType).name]
      for (const provider of providers) scope.set(provider, message)
      if (!opened || !routeName || !message.orderId) return
      const open = () => openOrder(scope, navigator, routeName, String(message.orderId))
      navigator.whenFree(() => whenBack(scope, open))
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

/** The message is a text among the extras, or the extras themselves. A notification without either isn't about an order. */
function payloadIn(extras: Record<string, unknown> | null): unknown {
  const inner = extras?.['cn.jpush.api.extras']
  if (inner) return parse(String(inner))
  return extras?.msg_type || extras?.order_id ? extras : null
}

/** Calls `open` now. If the session has expired, calls it once the same person has signed in again. */
function whenBack(scope: ProviderScope, open: () => void): void {
  const { awaited } = scope.read(authProvider)
  if (!awaited) return open()
  const stop = scope.listen(authProvider, (next) => {
    if (next.awaited) return
    stop()
    // In a later task, so that the sign-in pages close first.
    if (isSamePerson(awaited, next.user)) setTimeout(open)
  })
}

/** Opens nothing when the page is already shown. On a caregiver's phone, this holds even if it shows another order. */
function openOrder(
  scope: ProviderScope, navigator: Navigator, name: NonNullable<PushMessageRouteInfo['routeName']>, orderId: string,
): void {
  const role = scope.read(userRoleProvider)
  if (isForOthers(role, routes[name].path)) return UIHelpers.showToast(`请切换到${role === 'cg' ? '用户' : '照顾师'}账户查看`)
  const { stack } = navigator
  const shown = shownTarget(stack)
  if (shown?.name === name && (name.startsWith('cg_') || same(shown.args, { orderId }))) return
  QLogger.i(`[JPush] Navigating to ${name} for message.`)
  // The market is a tab, and going to a tab closes all open pages. If there are any, the running order opens instead.
  const running = routes.cg_order_progress.at({ orderId })
  if (name !== 'cg_order' || (stack.length === 1 && shown?.shell)) void navigator.push(routes[name].at({ orderId }))
  else if (!stack.some((entry) => isPage(entry) && entry.target.location === running)) void navigator.push(running)
}
