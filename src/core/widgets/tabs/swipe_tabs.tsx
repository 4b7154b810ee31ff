import { type ReactNode, useId, useState } from 'react'

import { NextPage } from '@/core/widgets/paged_list/next_page'
import { Pager } from '@/core/widgets/pager/pager'

import { panelProps, type Tab, TabBar } from './tab_bar'

interface SwipeTab extends Tab {
  readonly content: ReactNode
}

/** Pages further from the chosen one than this are left empty. */
const NEAR = 4
/** So many tabs are drawn at first, and so many more each time that the person comes near the last one. */
const AT_ONCE = 20

/** Tabs over the pages they name: a tap and a swipe choose the same. */
export function SwipeTabs({ tabs: all }: { tabs: readonly SwipeTab[] }) {
  const [page, setPage] = useState(0)
  const [drawn, setDrawn] = useState(AT_ONCE)
  const drawMore = () => setDrawn(drawn + AT_ONCE)
  const hasMore = drawn < all.length
  if (hasMore && page + NEAR >= drawn) drawMore()
  const tabs = all.slice(0, drawn)
  const id = useId()
  const selected = tabs[page]!.key
  return (
    <>
      <TabBar id={id} tabs={tabs} selected={selected} onSelect={(key) => setPage(tabs.findIndex((tab) => tab.key === key))}>
        {hasMore && <NextPage key={drawn} onNear={drawMore} />}
      </TabBar>
      <Pager page={page} onPage={setPage}>
        {tabs.map(({ key, content }, index) => (
          <div key={key} {...panelProps(id, key, selected)}>{Math.abs(index - page) <= NEAR && content}</div>
        ))}
      </Pager>
    </>
  )
}
