import { useRef, useState } from 'react'

import type { Turn } from '@/core/navigation/navigator'
import { usePage } from '@/core/navigation/page'
import { useUnasked } from '@/core/navigation/unasked'
import { markTold } from '@/core/network/tell_failure'
import { useNotifier, useScope, useWatch } from '@/core/state/react'
import { ask } from '@/core/widgets/dialogs/ask'
import type { PendingGroupedTerms } from '@/data/share/terms/terms_records'
import { termsRepositoryProvider } from '@/data/share/terms/terms_repository'
import { orderInProgressProvider } from '@/presentation/common/order/order_in_progress_provider'
import { cgHomeProvider } from '@/presentation/features/cg/common/cg_home_notifier'
import { canTakeOrders } from '@/presentation/features/cg/common/open_tasks'
import { routes } from '@/presentation/routes'
import { uuidProvider } from '@/session/auth_provider'

import { CgTermsPendingBottomSheet } from './cg_terms_pending_sheet'

/** What a caregiver has to do before taking another order, as the last check has found it. The page asks about it. */
interface Found {
  readonly runningOrder: number
  readonly terms: PendingGroupedTerms | null
}

/** Finds out at every arrival whether this caregiver may take orders, and asks about what stands in the way. */
export function useMarketCheck(): () => Promise<void> {
  const page = usePage()
  const scope = useScope()
  const home = useNotifier(cgHomeProvider)
  const running = useWatch(orderInProgressProvider, ({ orderId }) => orderId)
  const [{ runningOrder, terms }, setFound] = useState<Found>({ runningOrder: 0, terms: null })
  const agreements = useRef(0)
  const find = (found: Partial<Found>) => setFound((before) => ({ ...before, ...found }))

  const askForOrder = async (turn: Turn) => {
    const goesOn = await ask(page, {
      title: '继续当前订单', text: '您有正在进行中的订单，请先处理。', yes: '确认', no: '返回首页',
    }, { ...turn, outside: false, back: false })
    if (goesOn) void page.push(routes.cg_order_progress.at({ orderId: String(runningOrder) }))
    else if (goesOn === false) page.go(routes.cg_home.at())
  }

  const askForTerms = async (terms: PendingGroupedTerms, turn: Turn) => {
    let mayLeave = false
    const agreed = await page.showSheet<boolean>((sheet) => (
      <CgTermsPendingBottomSheet
        terms={terms}
        onAgreed={() => {
          agreements.current++
          sheet.close(true)
        }}
        onFailed={() => {
          mayLeave = true
          sheet.allow({ back: true })
        }}
      />
    ), { ...turn, outside: false, back: false, drag: false })
    if (!agreed && mayLeave && page.isOnTop) page.go(routes.cg_home.at())
  }

  useUnasked([
    // The order may have ended since the check. Both answers lead to another page, and the check at the next arrival
    // finds the terms again.
    ...(runningOrder > 0 && runningOrder === running
      ? [{ as: 'question' as const, cause: 'running order', open: askForOrder, onClosed: () => find({ runningOrder: 0, terms: null }) }]
      : []),
    ...(terms
      ? [{ as: 'question' as const, cause: 'new terms', open: (turn: Turn) => askForTerms(terms, turn), onClosed: () => find({ terms: null }) }]
      : []),
  ])

  return async () => {
    const mayTake = () => home.state.data !== null && canTakeOrders(home.state.data)
    if (mayTake()) find({ runningOrder: running }) // asks at once, so that the caregiver takes no other one
    const toast = home.state.data !== null // the page keeps what it shows, so only a toast can tell of a failure
    const [order] = await Promise.all([home.checkOrderProgress(), home.load({ toast })])
    if (!mayTake()) return
    if (order) find({ runningOrder: order.orderId })
    const earlier = agreements.current
    try {
      const terms = await scope.read(termsRepositoryProvider).getPendingGroupedTerms('cg', scope.read(uuidProvider))
      if (agreements.current === earlier) find({ terms }) // else the caregiver may have agreed to these terms meanwhile
    } catch (error) {
      markTold(error) // the next arrival asks again
    }
  }
}
