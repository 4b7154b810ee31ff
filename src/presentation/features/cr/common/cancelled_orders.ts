import { valueProvider } from '@/core/state/provider'

/** Ids of orders that were cancelled on this phone, for lists that were read before: on a slow line they learn it late. */
export const cancelledOrdersProvider = valueProvider<readonly number[]>([])
