import { type ReactNode, useId, useState } from 'react'

import { classNames } from '@/core/widgets/class_names'

import { panelProps, type Tab, TabBar } from './tab_bar'
import styles from './tabs.module.css'

interface Props {
  tabs: readonly (Tab & { readonly content: ReactNode })[]
  selected: string
  /** A tap only asks the page for this tab. The page changes `selected` or leaves it as it is. */
  onSelect: (key: string) => void
  /** Stands below the tabs, whichever is chosen. */
  note?: ReactNode
}

/**
 * Fills its place with tabs and the content of the chosen one. The content of another tab is drawn, and loads, when that tab
 * is first chosen. From then on it stays as the person has left it.
 */
export function Tabs({ tabs, selected, onSelect, note }: Props) {
  const id = useId()
  const [visited, setVisited] = useState([selected])
  if (!visited.includes(selected)) setVisited([...visited, selected])
  return (
    <div className={styles.tabs}>
      <TabBar id={id} tabs={tabs} selected={selected} onSelect={onSelect} />
      <div className={styles.inset}>{note}</div>
      <div className={styles.panels}>
        {tabs.map(({ key, content }) => (
          <div key={key} className={classNames(styles.panel, styles.inset)} {...panelProps(id, key, selected)}>
            {visited.includes(key) && content}
          </div>
        ))}
      </div>
    </div>
  )
}
