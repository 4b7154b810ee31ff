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
 * Lets the market and the training tab of caregivers load anew each time a person arrives there. Also removes the loading
 * overlay of the page that the person has left.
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
