// @vitest-environment happy-dom
import { act, type ReactNode } from 'react'
import { createRoot } from 'react-dom/client'
import { expect, it, onTestFinished } from 'vitest'

import { Notifier } from '@/core/state/notifier'
import { notifierProvider } from '@/core/state/provider'
import { ScopeContext, useNotifier, useWatch } from '@/core/state/react'
import { Scope } from '@/core/state/scope'

import { Navigator } from './navigator'
import { NavigatorContext, usePage } from './page'
import { isPage, type PageEntry } from './stack'
import { StackView } from './stack_view'

Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true })

async function start(render: (entry: PageEntry) => ReactNode) {
  const navigator = new Navigator((location) => ({ location, name: location, args: { location } }), '/start')
  navigator.go('/home')
  const box = document.createElement('div')
  document.body.append(box)
  const root = createRoot(box)
  onTestFinished(() => act(async () => root.unmount()))
  await act(async () => root.render(
    <ScopeContext value={new Scope()}>
      <NavigatorContext value={navigator}>
        <StackView render={(entry) => (isPage(entry) ? render(entry) : entry.view())} />
      </NavigatorContext>
    </ScopeContext>,
  ))
  return { navigator, box }
}

it('a page shares its state with its sheets, and begins anew when it opens in its own place', async () => {
  class Form extends Notifier<{ text: string }> {
    type(text: string) { this.update({ text }) }
  }
  const formProvider = notifierProvider(
    (_ref, { location }: { location: string }) => new Form({ text: `new ${location}` }), { autoDispose: true })
  let form: Form
  function FormView() {
    form = useNotifier(formProvider)
    const page = usePage()
    return <button type="button" onClick={() => void page.showSheet(() => <Text />)}><Text /></button>
  }
  const Text = () => <p>{useWatch(formProvider).text}</p>
  const { navigator, box } = await start(({ target }) => target.name === '/form' && <FormView />)
  await act(async () => void navigator.push('/form'))
  await act(async () => form.type('typed'))
  await act(async () => box.querySelector('button')!.click())
  expect([...box.querySelectorAll('p')].map((text) => text.textContent)).toEqual(['typed', 'typed'])
  await act(async () => navigator.replace(navigator.stack.findLast(isPage)!.id, '/form'))
  expect(box.querySelector('[data-place="top"]')!.textContent).toBe('new /form')
})
