import { classNames } from '@/core/widgets/class_names'
import { OrderTab } from '@/domain/order_type'

import styles from './order_header_view.module.css'

interface Props {
  selectedTab: OrderTab
  onTabSelected: (tab: OrderTab) => void
}

/** Lies over the top of the map. Its ground keeps the clock of the phone readable there. */
export const OrderHeaderView = (props: Props) => (
  <header className={styles.header} data-over-map>
    <h1 className={styles.title}>接单</h1>
    <MapOrderTabs {...props} />
  </header>
)

const MapOrderTabs = ({ selectedTab, onTabSelected }: Props) => (
  <div role="group" aria-label="订单类型" className={styles.tabs}>
    {OrderTab.values.map((tab) => (
      <button
        key={tab.name}
        type="button"
        className={classNames(styles.tab, tab === selectedTab && styles.selected)}
        aria-pressed={tab === selectedTab}
        onClick={() => onTabSelected(tab)}
      >
        {tab.label}
      </button>
    ))}
  </div>
)
