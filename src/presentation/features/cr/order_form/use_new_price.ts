import { useNotifier, useScope } from '@/core/state/react'

import { feeDetailsProvider, orderInfoProvider } from './order_form_providers'

/**
 * Waits for the price that is being loaded. If none is, it asks for the price again. Before that, it reads again what the
 * server offers: the last price may have been refused because of something that is no longer offered.
 */
export function useNewPrice(): () => Promise<void> {
  const scope = useScope()
  const info = useNotifier(orderInfoProvider)
  const price = useNotifier(feeDetailsProvider)
  const isComing = () => price.state.state === 'loading'
  return async () => {
    if (!isComing()) await info.load()
    // If the offers have changed the order, its new price is already being loaded.
    if (!isComing()) return price.load()
    await new Promise<void>((end) => {
      const stop = scope.listen(feeDetailsProvider, () => {
        if (isComing()) return
        stop()
        end()
      })
    })
  }
}
