import { valueProvider } from '@/core/state/provider'
import type { RouteName } from '@/presentation/routes'

/** The tab that is showing. A tab page reloads each time that it is this one. */
export const currentTabRouteProvider = valueProvider<RouteName | null>(null)

/** Raised by one to make the caregiver's order market or training tab reload. */
export const orderListRefreshTriggerProvider = valueProvider(0)
export const trainingRefreshTriggerProvider = valueProvider(0)
