import { useEffect, useEffectEvent, useState } from 'react'

import { usePage } from '@/core/navigation/page'
import { useListen, useNotifier, useWatch } from '@/core/state/react'
import { BaseButton } from '@/core/widgets/buttons/base_button'
import { ask } from '@/core/widgets/dialogs/ask'
import { Coming } from '@/core/widgets/notice/coming'
import { LoadFailure } from '@/core/widgets/notice/notice'
import { onAppReturn } from '@/platform/app_return'
import { cgHomeProvider } from '@/presentation/features/cg/common/cg_home_notifier'
import { canTakeOrders } from '@/presentation/features/cg/common/open_tasks'
import { orderListRefreshTriggerProvider } from '@/presentation/frame/shell/route_state_providers'
import Smile from '~icons/material-symbols/sentiment-satisfied-outline-rounded'

import { CgOrderListView } from './cg_order_list_view'
import { cgOrderProvider } from './cg_order_notifier'
import styles from './cg_order_page.module.css'
import { nearbyOrdersProvider, useLoadOrders } from './nearby_orders'
import { OrderHeaderView } from './order_header_view'
import { OrderMap } from './order_map'
import { CgLevelOneOrderBSContent, CgNoLevelOrderBSContent } from './order_panel'
import { useMarketCheck } from './use_market_check'
import { useOpenOrder } from './use_open_order'

/** Where caregivers find orders, on a map or in a list. */
export function CgOrderPage() {
  const page = usePage()
  const market = useNotifier(cgOrderProvider)
  const { selectedTab, cgAcceptingState, position } = useWatch(cgOrderProvider)
  const orders = useWatch(nearbyOrdersProvider(selectedTab.name), ({ items }) => items)
  const home = useWatch(cgHomeProvider, ({ data }) => data)
  const [isListMode, setIsListMode] = useState(false)
  const openOrder = useOpenOrder()
  const loadOrders = useLoadOrders()
  const check = useMarketCheck()

  const arrive = () => void page.load(() => Promise.all([check(), loadOrders()]))
  const arrived = useEffectEvent(arrive)
  useListen(orderListRefreshTriggerProvider, arrive)
  useEffect(() => {
    arrived()
    return onAppReturn(() => page.isOnTop && arrived())
  }, [page])

  const mayTake = home !== null && canTakeOrders(home)
  const start = async () => {
    await market.startAccepting()
    void page.load(() => loadOrders()) // there may be new orders
  }
  const stop = async () => {
    if (await ask(page, { title: '确认停止接单', yes: '确认', no: '取消', upright: true })) await market.stopAccepting()
  }
  if (isListMode) {
    return (
      <CgOrderListView
        mayTake={mayTake}
        onStart={start}
        onStop={stop}
        onMap={() => setIsListMode(false)}
        onOrder={openOrder}
        onRefresh={() => loadOrders({ anew: true })}
      />
    )
  }
  return (
    <OrderMap
      orders={orders}
      position={position}
      head={<OrderHeaderView selectedTab={selectedTab} onTabSelected={(tab) => market.setSelectedTab(tab)} />}
    >
      {!cgAcceptingState && (
        <BaseButton className={styles.start} enabled={mayTake} onPressed={start}><Smile aria-hidden />开始接单</BaseButton>
      )}
      <main className={styles.panel}>
        {!home && <MissingHome onRetry={arrive} />}
        {home && !mayTake && <CgNoLevelOrderBSContent home={home} />}
        {mayTake && (
          <CgLevelOneOrderBSContent
            onStop={stop}
            onList={() => setIsListMode(true)}
            onOrder={openOrder}
            onReload={() => void loadOrders({ anew: true })}
          />
        )}
      </main>
    </OrderMap>
  )
}

function MissingHome({ onRetry }: { onRetry: () => void }) {
  const { state, error } = useWatch(cgHomeProvider)
  return state === 'error' ? <LoadFailure error={error} onRetry={onRetry} /> : <Coming />
}
