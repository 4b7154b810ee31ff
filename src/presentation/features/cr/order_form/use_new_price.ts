import { useNotifier } from '@/core/state/react'

import { feeDetailsProvider, orderInfoProvider } from './order_form_providers'

/** Asks for the price once more after a refusal, which may have come from something that is no longer offered. */
export function useNewPrice(): () => Promise<void> {
  const info = useNotifier(orderInfoProvider)
  const price = useNotifier(feeDetailsProvider)
  return async () => {
    await info.load()
    // It follows by itself where what is offered has changed.
    if (price.state.state !== 'loading') await price.load()
  }
}
