// @vitest-environment happy-dom
import { act } from 'react'
import { createRoot } from 'react-dom/client'
import { expect, it } from 'vitest'

import { valueProvider } from './provider'
import { ScopeContext, useWatch } from './react'
import { Scope } from './scope'

Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true })

it('draws a selection that is a new object each time, and only when it changes', async () => {
  const order = valueProvider({ start: 1, note: '' })
  const scope = new Scope()
  let drawn = 0
  function Start() {
    drawn++
    return useWatch(order, ({ start }) => new Date(start)).getTime()
  }
  const box = document.createElement('div')
  await act(async () => createRoot(box).render(<ScopeContext value={scope}><Start /></ScopeContext>))
  await act(async () => scope.set(order, { start: 1, note: 'new' }))
  expect([box.textContent, drawn]).toEqual(['1', 1])
  await act(async () => scope.set(order, { start: 2, note: 'new' }))
  expect([box.textContent, drawn]).toEqual(['2', 2])
})
