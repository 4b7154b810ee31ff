import { type ReactNode, useId, useState } from 'react'

import { Pager } from '@/core/widgets/pager/pager'

import { panelProps, type Tab, TabBar } from './tab_bar'

interface SwipeTab extends Tab {
  readonly content: ReactNode
}

/** Pages further from the chosen one than this are left empty. */
const NEAR = 4

/** Tabs over the pages they name: a tap and a swipe choose the same. */
export function SwipeTabs({ tabs }: { tabs: readonly SwipeTab[] }) {
  const [page, setPage] = useState(0)
  const id = useId()
  const selected = tabs[page]!.key
  return (
    <>
      <TabBar id={id} tabs={tabs} selected={selected} onSelect={(key) => setPage(tabs.findIndex((tab) => tab.key === key))} />
      <Pager page={page} onPage={setPage}>
        {tabs.map(({ key, content }, index) => (
          <div key={key} {...panelProps(id, key, selected)}>{Math.abs(index - page) <= NEAR && content}</div>
        ))}
      </Pager>
    </>
  )
}
