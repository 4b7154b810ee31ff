import type { Navigator } from '@/core/navigation/navigator'
import { shownTarget } from '@/core/navigation/stack'
import { UIHelpers } from '@/core/services/ui_helpers'
import type { Scope } from '@/core/state/scope'
import { orderListRefreshTriggerProvider, trainingRefreshTriggerProvider } from '@/presentation/frame/shell/route_state_providers'
import { routes } from '@/presentation/routes'

const refreshedOnArrival = new Map([
  [routes.cg_order.path, orderListRefreshTriggerProvider],
  [routes.cg_training.path, trainingRefreshTriggerProvider],
])

/**
 * The caregiver's market and training tab show the newest state whenever a person arrives there. What the last page was
 * still loading stands above none of the next.
 */
export function observeRoutes(navigator: Navigator, scope: Scope): void {
  let path = ''
  navigator.subscribe(() => {
    const next = shownTarget(navigator.stack)?.location.split('?', 1)[0] ?? ''
    if (next === path) return
    path = next
    UIHelpers.leavePage()
    const trigger = refreshedOnArrival.get(next)
    if (trigger) scope.set(trigger, scope.read(trigger) + 1)
  })
}
