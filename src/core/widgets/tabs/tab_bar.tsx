import { type KeyboardEvent, type ReactNode, useEffect, useRef } from 'react'

import styles from './tab_bar.module.css'

export interface Tab {
  readonly key: string
  readonly label: string
}

interface Props {
  /** Ties each tab to its panel: see `panelProps`. */
  id: string
  tabs: readonly Tab[]
  selected: string
  /** Asks for another tab; the chosen one stays until `selected` changes. */
  onSelect: (key: string) => void
  /** Stands after the last tab. */
  children?: ReactNode
}

const tabId = (id: string, key: string) => `${id}tab${key}`
const panelId = (id: string, key: string) => `${id}panel${key}`

/** The attributes of a tab's panel. Only the panel of the chosen tab can be reached. */
export const panelProps = (id: string, key: string, selected: string) => ({
  id: panelId(id, key),
  role: 'tabpanel',
  'aria-labelledby': tabId(id, key),
  inert: key !== selected,
})

export function TabBar({ id, tabs, selected, onSelect, children }: Props) {
  const bar = useRef<HTMLDivElement>(null)

  useEffect(() => {
    const tab = document.getElementById(tabId(id, selected))
    if (!tab || !bar.current) return
    bar.current.scrollTo({ left: tab.offsetLeft + (tab.offsetWidth - bar.current.clientWidth) / 2 })
    if (bar.current.contains(document.activeElement)) tab.focus({ preventScroll: true })
  }, [id, selected])

  const stepByKey = ({ key }: KeyboardEvent) => {
    const step = Number(key === 'ArrowRight') - Number(key === 'ArrowLeft')
    const next = tabs[tabs.findIndex((tab) => tab.key === selected) + step]
    if (step && next) onSelect(next.key)
  }
  return (
    <div ref={bar} role="tablist" className={styles.bar}>
      {tabs.map(({ key, label }) => (
        <button
          key={key}
          id={tabId(id, key)}
          type="button"
          role="tab"
          className={styles.tab}
          aria-selected={key === selected}
          aria-controls={panelId(id, key)}
          tabIndex={key === selected ? 0 : -1}
          onClick={() => key !== selected && onSelect(key)}
          onKeyDown={stepByKey}
        >
          {label}
        </button>
      ))}
      {children}
    </div>
  )
}
