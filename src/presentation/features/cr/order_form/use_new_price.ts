import { useNotifier, useScope } from '@/core/state/react'

import { feeDetailsProvider, orderInfoProvider } from './order_form_providers'

/**
 * Waits for the price that is on its way. Where none is, it asks once more, after a refusal for example, which may have
 * come from something that is no longer offered.
 */
export function useNewPrice(): () => Promise<void> {
  const scope = useScope()
  const info = useNotifier(orderInfoProvider)
  const price = useNotifier(feeDetailsProvider)
  const isComing = () => price.state.state === 'loading'
  return async () => {
    if (!isComing()) await info.load()
    // It follows by itself where what is offered has changed.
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
