// @vitest-environment happy-dom
import { act, useEffect, useState } from 'react'
import { createRoot } from 'react-dom/client'
import { expect, it } from 'vitest'

import { Tabs } from './tabs'

Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true })

it('opens only what the page lets it, and loads each content once, when it is first seen', async () => {
  const loads: string[] = []
  function Courses({ of }: { of: string }) {
    useEffect(() => void loads.push(of), [of])
    return of
  }
  function Page() {
    const [selected, select] = useState('全部')
    const tabs = ['全部', '进行中', '考试'].map((key) => ({ key, label: key, content: <Courses of={key} /> }))
    return <Tabs tabs={tabs} selected={selected} onSelect={(key) => key !== '考试' && select(key)} />
  }
  const box = document.createElement('div')
  await act(async () => createRoot(box).render(<Page />))
  const shown = []
  for (const index of [1, 2, 0, 1]) {
    await act(async () => box.querySelectorAll<HTMLElement>('[role=tab]')[index]!.click())
    shown.push(box.querySelector('[role=tabpanel]:not([inert])')?.textContent)
  }
  expect([shown, loads]).toEqual([['进行中', '进行中', '全部', '进行中'], ['全部', '进行中']])
})
