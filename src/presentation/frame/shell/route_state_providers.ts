import { valueProvider } from '@/core/state/provider'
import type { RouteName } from '@/presentation/routes'

/** The tab that is showing. Tab pages reload when it becomes theirs. */
export const currentTabRouteProvider = valueProvider<RouteName | null>(null)

/** Raised by one to make the caregiver's order market or training tab reload. */
export const orderListRefreshTriggerProvider = valueProvider(0)
export const trainingRefreshTriggerProvider = valueProvider(0)
