import { useState } from 'react'

import { usePage } from '@/core/navigation/page'
import { useNotifier, useWatch } from '@/core/state/react'
import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { IconButton } from '@/core/widgets/buttons/icon_button'
import { keyed } from '@/core/widgets/keyed'
import { Coming } from '@/core/widgets/notice/coming'
import { LoadFailure, Notice } from '@/core/widgets/notice/notice'
import { NextPage } from '@/core/widgets/paged_list/next_page'
import type { CgMainHomeResponse } from '@/data/cg/home/cg_home_records'
import type { CgNearbyOrderResponse } from '@/data/cg/order/nearby_order_records'
import type { OrderTab } from '@/domain/order_type'
import { CgTaskCard } from '@/presentation/features/cg/common/cg_task_card'
import { orderSettingReminderProvider } from '@/presentation/features/cg/common/order_setting_reminder'
import { Card, CardWarning } from '@/presentation/frame/card/card'
import { routes } from '@/presentation/routes'
import ListIcon from '~icons/material-symbols/format-list-bulleted-rounded'
import None from '~icons/material-symbols/search-off-rounded'

import { cgOrderProvider } from './cg_order_notifier'
import { LocationNotice } from './location_notice'
import { nearbyOrdersProvider } from './nearby_orders'
import { OrderListItemCard } from './order_list_item_cards'
import styles from './order_panel.module.css'

export const NoOrders = () => <Notice icon={None}>暂无订单</Notice>

/** For caregivers who have something to do before they may take orders. */
export function CgNoLevelOrderBSContent({ home: { task } }: { home: CgMainHomeResponse }) {
  const page = usePage()
  return (
    <div className={styles.tasks}>
      <div>
        <CardWarning>当前无法接单!</CardWarning>
        <p>请完成任务并认证为照护师</p>
      </div>
      {task && task.list.length > 0 && (
        <CgTaskCard task={task} onTraining={() => void page.push(routes.cg_my_course.at())} />
      )}
    </div>
  )
}

interface Props {
  onStop: () => Promise<void>
  onList: () => void
  onOrder: (order: CgNearbyOrderResponse) => void
  onReload: () => void
}

/** The orders of the chosen tab, for caregivers who may take them. */
export function CgLevelOneOrderBSContent({ onStop, onList, onOrder, onReload }: Props) {
  const { cgAcceptingState, selectedTab } = useWatch(cgOrderProvider)
  const isReminded = useWatch(orderSettingReminderProvider, ({ isDone }) => isDone)
  return (
    <>
      <div className={styles.head}>
        {cgAcceptingState && <BaseOutlinedButton onPressed={onStop}>停止接单</BaseOutlinedButton>}
        <IconButton className={styles.list} aria-label="切换到列表" onPressed={onList}><ListIcon /></IconButton>
      </div>
      {isReminded === false
        ? <NoOrderSettingCard />
        : <Strip key={selectedTab.name} tab={selectedTab} onOrder={onOrder} onReload={onReload} />}
    </>
  )
}

/** Shown in place of the orders until the caregiver has changed the order-taking settings, or keeps them. */
function NoOrderSettingCard() {
  const page = usePage()
  const reminder = useNotifier(orderSettingReminderProvider)
  const ways = (
    <>
      <BaseOutlinedButton onPressed={() => reminder.setOrderSettingReminderAndSave()}>继续默认</BaseOutlinedButton>
      <BaseButton onPressed={() => void page.push(routes.cg_order_setting.at())}>接单设置</BaseButton>
    </>
  )
  return (
    <Card actions={ways}>
      <CardWarning>未设置接单偏好</CardWarning>
      <p>请设置您的接单偏好，以便系统为您推荐更合适的订单</p>
    </Card>
  )
}

/** How many cards are drawn at first, and each time when the caregiver comes to the last one. */
const AT_ONCE = 5

interface StripProps extends Pick<Props, 'onOrder' | 'onReload'> {
  tab: OrderTab
}

function Strip({ tab, onOrder, onReload }: StripProps) {
  const { items, page, state, error } = useWatch(nearbyOrdersProvider(tab.name))
  const isLocated = useWatch(cgOrderProvider, ({ position }) => position !== null)
  const [drawn, setDrawn] = useState(AT_ONCE)
  if (items.length > 0) {
    return (
      <div className={styles.strip}>
        <ul>
          {keyed(items.slice(0, drawn), ({ orderId }) => orderId).map(([key, order]) => (
            <li key={key}><OrderListItemCard order={order} onTap={() => onOrder(order)} /></li>
          ))}
        </ul>
        {drawn < items.length && <NextPage key={drawn} onNear={() => setDrawn(drawn + AT_ONCE)} />}
      </div>
    )
  }
  if (state === 'error') return isLocated ? <LoadFailure error={error} onRetry={onReload} /> : <LocationNotice />
  return page > 0 ? <NoOrders /> : <Coming />
}
