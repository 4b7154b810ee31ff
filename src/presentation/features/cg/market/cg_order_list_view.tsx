import { useNotifier, useWatch } from '@/core/state/react'
import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { TextButton } from '@/core/widgets/buttons/text_button'
import { LoadFailure } from '@/core/widgets/notice/notice'
import { PagedListView } from '@/core/widgets/paged_list/paged_list_view'
import { Tabs } from '@/core/widgets/tabs/tabs'
import type { CgNearbyOrderResponse } from '@/data/cg/order/nearby_order_records'
import { OrderTab } from '@/domain/order_type'
import MapIcon from '~icons/material-symbols/map-outline-rounded'

import styles from './cg_order_list_view.module.css'
import { cgOrderProvider } from './cg_order_notifier'
import { LocationNotice } from './location_notice'
import { nearbyOrdersProvider } from './nearby_orders'
import { OrderListItemCardV2 } from './order_list_item_cards'
import { NoOrders } from './order_panel'

interface Props {
  mayTake: boolean
  onStart: () => Promise<void>
  onStop: () => Promise<void>
  onMap: () => void
  onOrder: (order: CgNearbyOrderResponse) => void
  onRefresh: () => Promise<unknown>
}

/** All orders around a caregiver, below each other. */
export function CgOrderListView({ mayTake, onStart, onStop, onMap, onOrder, onRefresh }: Props) {
  const market = useNotifier(cgOrderProvider)
  const { selectedTab, cgAcceptingState, position } = useWatch(cgOrderProvider)
  const tabs = OrderTab.values.map(({ name, label }) => ({
    key: name,
    label,
    content: (
      <>
        <TextButton className={styles.map} onPressed={onMap}><MapIcon aria-hidden />切换到地图</TextButton>
        <PagedListView
          list={nearbyOrdersProvider(name)}
          empty={<NoOrders />}
          Failure={position ? LoadFailure : LocationNotice}
          onRefresh={onRefresh}
        >
          {(order) => <OrderListItemCardV2 order={order} onTap={() => onOrder(order)} />}
        </PagedListView>
      </>
    ),
  }))
  return (
    <div className={styles.page}>
      <header className={styles.bar}>
        <h1 className={styles.title}>接单</h1>
        {cgAcceptingState
          ? <BaseOutlinedButton onPressed={onStop}>停止接单</BaseOutlinedButton>
          : <BaseButton enabled={mayTake} onPressed={onStart}>开始接单</BaseButton>}
      </header>
      <main className={styles.content}>
        <Tabs
          tabs={tabs}
          selected={selectedTab.name}
          onSelect={(name) => market.setSelectedTab(OrderTab[name as OrderTab['name']])}
        />
      </main>
    </div>
  )
}
