// @vitest-environment happy-dom
import { act } from 'react'
import { createRoot } from 'react-dom/client'
import { beforeEach, expect, it, vi } from 'vitest'

import { valueProvider } from '@/core/state/provider'
import { ScopeContext, useScope, useWatch } from '@/core/state/react'
import { Scope } from '@/core/state/scope'

import { Navigator, type Turn } from './navigator'
import { NavigatorContext, usePage } from './page'
import { isPage } from './stack'
import { StackView } from './stack_view'
import { useUnasked } from './unasked'

Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true })

/** What is due for an order: `fee 1` is a request and opens a sheet, `question …` and news open dialogs. */
const dueProvider = valueProvider<readonly string[]>([])
const kindOf = (cause: string) => /^(fee|question)/.exec(cause)?.[0]

function OrderPage() {
  const page = usePage()
  const scope = useScope()
  const view = (cause: string) => (overlay: { close: () => void }) => <button type="button" onClick={() => overlay.close()}>{cause}</button>
  const openAgain = useUnasked(useWatch(dueProvider).map((cause) => {
    if (kindOf(cause) === 'fee') {
      return { as: 'request', cause, open: (turn: Turn) => page.showSheet(view(cause), turn) }
    }
    return {
      as: kindOf(cause) ? 'question' : 'news', cause,
      open: (turn: Turn) => page.showDialog(view(cause), turn),
      onClosed: () => scope.set(dueProvider, scope.read(dueProvider).filter((each) => each !== cause)),
    }
  }))
  return <button type="button" onClick={() => openAgain('fee 1')}>order</button>
}

let scope = new Scope()
let navigator: Navigator
let box: HTMLElement

const settle = () => act(async () => void await vi.advanceTimersByTimeAsync(1000))
const due = async (...causes: string[]) => {
  await act(async () => scope.set(dueProvider, causes))
  await settle()
}
const visit = async (step: () => void) => {
  await act(async () => step())
  await settle()
}
const tap = async (text: string) => {
  await act(async () => [...box.querySelectorAll('button')].findLast((button) => button.textContent === text)!.click())
  await settle()
}
/** The pages, and between them what is open above each. */
const shown = () => [...box.querySelectorAll('button, i')].map(({ textContent }) => textContent).join(', ')

beforeEach(async () => {
  vi.useFakeTimers()
  document.body.replaceChildren()
  scope = new Scope()
  navigator = new Navigator((location) => ({ location, name: location, args: {} }), '/start')
  navigator.go('/order')
  box = document.body.appendChild(document.createElement('div'))
  await act(async () => createRoot(box).render(
    <ScopeContext value={scope}>
      <NavigatorContext value={navigator}>
        <StackView render={(entry) => (isPage(entry) ? entry.target.name === '/order' ? <OrderPage /> : <i>other</i> : entry.view())} />
      </NavigatorContext>
    </ScopeContext>,
  ))
  await settle()
})

it('requests stand in line, and each closes with its cause, whatever lies above', async () => {
  await due('fee 1', 'fee 2')
  expect(shown()).toBe('order, fee 1')
  await due('fee 1', 'fee 2', 'arrived')
  expect(shown(), 'news open above a sheet').toBe('order, fee 1, arrived')
  await due('fee 2', 'arrived')
  expect(shown(), 'the next one doesn\'t push in').toBe('order, arrived')
  await tap('arrived')
  expect(shown()).toBe('order, fee 2')
})

it('news open one after the other, and are off the list however they close', async () => {
  await due('arrived', 'ended')
  expect(shown()).toBe('order, arrived')
  await visit(() => navigator.back())
  expect([shown(), scope.read(dueProvider)]).toEqual(['order, ended', ['ended']])
  await tap('ended')
  expect([shown(), scope.read(dueProvider)]).toEqual(['order', []])
})

it('nothing opens above another page, and what lapses meanwhile never does', async () => {
  await visit(() => void navigator.push('/wallet'))
  await due('fee 1', 'arrived')
  expect(shown()).toBe('order, other')
  await due('arrived')
  await visit(() => navigator.back())
  expect(shown()).toBe('order, arrived')
})

it('a page that is open twice shows each thing once', async () => {
  await visit(() => void navigator.push('/order'))
  await due('fee 1', 'arrived')
  expect(shown()).toBe('order, order, arrived')
  await tap('arrived')
  expect(shown()).toBe('order, order, fee 1')
  await visit(() => navigator.back())
  await visit(() => navigator.back())
  expect(shown(), 'put aside on one, put aside on both').toBe('order')
  await tap('order')
  expect(shown(), 'until somebody asks for it').toBe('order, fee 1')
})

it('a request waits for a sheet in which somebody writes, and nothing opens above what must not be covered', async () => {
  const page = navigator.pageOf(navigator.stack[0]!.id)
  const open = (holdsBack?: 'request' | 'news') => visit(() => void page.showSheet(() => <i>sheet</i>, { holdsBack }))
  await open()
  await due('fee 1')
  expect(shown(), 'reading can go on later').toBe('order, sheet, fee 1')
  await due()
  await open('request')
  await due('fee 2', 'arrived')
  expect(shown()).toBe('order, sheet, sheet, arrived')
  await tap('arrived')
  await open('news')
  const opened: string[] = []
  await due('fee 2', 'ended')
  await visit(() => navigator.whenFree(() => opened.push('message')))
  expect([shown(), opened]).toEqual(['order, sheet, sheet, sheet', []])
  await visit(() => navigator.back())
  expect([shown(), opened]).toEqual(['order, sheet, sheet, ended', ['message']])
  await tap('ended')
  await visit(() => navigator.back())
  expect(shown()).toBe('order, sheet, fee 2')
})

it('a question waits until nothing else is open', async () => {
  await due('fee 1', 'question of terms')
  expect(shown()).toBe('order, fee 1')
  await due('question of terms')
  expect(shown()).toBe('order, question of terms')
})
