import { type KeyboardEvent, type ReactNode, useEffect, useId, useRef, useState } from 'react'

import { Pager } from './pager'
import styles from './swipe_tabs.module.css'

interface Tab {
  readonly key: string
  readonly label: string
  readonly content: ReactNode
}

/** Pages further from the chosen one than this are left empty. */
const NEAR = 4

/** Tabs over the pages they name: a tap and a swipe choose the same. */
export function SwipeTabs({ tabs }: { tabs: readonly Tab[] }) {
  const [selected, select] = useState(0)
  const bar = useRef<HTMLDivElement>(null)
  const id = useId()

  useEffect(() => {
    const tab = bar.current!.children[selected] as HTMLElement
    bar.current!.scrollTo({ left: tab.offsetLeft + (tab.offsetWidth - bar.current!.clientWidth) / 2 })
  }, [selected])

  const stepByKey = ({ key }: KeyboardEvent) => {
    const next = selected + Number(key === 'ArrowRight') - Number(key === 'ArrowLeft')
    if (next === selected || !tabs[next]) return
    select(next)
    document.getElementById(`${id}tab${tabs[next].key}`)?.focus({ preventScroll: true })
  }
  return (
    <>
      <div ref={bar} role="tablist" className={styles.bar}>
        {tabs.map(({ key, label }, index) => (
          <button
            key={key}
            id={`${id}tab${key}`}
            type="button"
            role="tab"
            className={styles.tab}
            aria-selected={index === selected}
            aria-controls={`${id}panel${key}`}
            tabIndex={index === selected ? 0 : -1}
            onClick={() => select(index)}
            onKeyDown={stepByKey}
          >
            {label}
          </button>
        ))}
      </div>
      <Pager page={selected} onPage={select}>
        {tabs.map(({ key, content }, index) => (
          <div
            key={key}
            id={`${id}panel${key}`}
            role="tabpanel"
            aria-labelledby={`${id}tab${key}`}
            aria-hidden={index !== selected}
            inert={index !== selected}
          >
            {Math.abs(index - selected) <= NEAR && content}
          </div>
        ))}
      </Pager>
    </>
  )
}
