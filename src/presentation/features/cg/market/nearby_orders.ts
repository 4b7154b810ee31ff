import { PagedList } from '@/core/state/paged_list'
import { notifierProvider } from '@/core/state/provider'
import { useScope } from '@/core/state/react'
import { cgOrderRepositoryProvider } from '@/data/cg/order/cg_order_repository'
import { OrderTab } from '@/domain/order_type'

import { cgOrderProvider } from './cg_order_notifier'
import { useFindPosition } from './find_position'

/** The untaken orders of a tab, by its name. */
export const nearbyOrdersProvider = notifierProvider.family(({ watch, scope }, tab: OrderTab['name']) => {
  const orders = watch(cgOrderRepositoryProvider)
  return new PagedList({
    load: async (page) => orders.getNearbyOrders(OrderTab[tab], page, await scope.read(cgOrderProvider.notifier).here()),
    keyOf: ({ orderId }) => orderId,
    filter: null,
  })
})

/**
 * Loads the orders around the caregiver's present position, for both tabs. The known orders stay until then. Usually they
 * are replaced in place; with `anew`, the list begins again with its first page.
 */
export function useLoadOrders(): (how?: { anew?: boolean }) => Promise<unknown> {
  const scope = useScope()
  const findPosition = useFindPosition()
  return ({ anew = false } = {}) => {
    scope.read(cgOrderProvider.notifier).locate(findPosition)
    return Promise.all(OrderTab.values.map(({ name }) => {
      const orders = scope.read(nearbyOrdersProvider(name).notifier)
      return anew || !orders.state.page ? orders.refresh() : orders.reread()
    }))
  }
}
