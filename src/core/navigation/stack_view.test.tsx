// @vitest-environment happy-dom
import { act, type ReactNode, useState } from 'react'
import { createRoot } from 'react-dom/client'
import { expect, it, onTestFinished } from 'vitest'

import { Notifier } from '@/core/state/notifier'
import { notifierProvider } from '@/core/state/provider'
import { ScopeContext, useNotifier, useWatch } from '@/core/state/react'
import { Scope } from '@/core/state/scope'

import { Navigator, type Page } from './navigator'
import { NavigatorContext, useBackQuestion, usePage } from './page'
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

it('the newest back question of a page is asked, for as long as the part that has it is there', async () => {
  const asked: string[] = []
  let setOpen: (open: boolean) => void
  function Section() {
    useBackQuestion(() => void asked.push('section'))
    return null
  }
  function Form() {
    useBackQuestion(() => void asked.push('form'))
    const [isOpen, set] = useState(false)
    setOpen = set
    return isOpen && <Section />
  }
  const { navigator } = await start(({ target }) => target.name === '/form' && <Form />)
  await act(async () => void navigator.push('/form'))
  for (const isOpen of [true, false]) {
    await act(async () => setOpen(isOpen))
    navigator.back()
  }
  expect([asked, navigator.stack.length]).toEqual([['section', 'form'], 2])
})

it('who hears the screen lands on the heading of what opens, and afterwards on what opened it', async () => {
  let arrive: (text: string) => void
  function View({ name }: { name: string }) {
    const page = usePage()
    const [text, setText] = useState('')
    arrive = setText
    const more = () => void (name === '/form' ? page.showDialog(() => <h2>question</h2>) : page.push('/form'))
    return <><h1 key={text}>{name}{text}</h1><button type="button" onClick={more}>{name} more</button></>
  }
  const { navigator, box } = await start(({ target }) => <View name={target.name} />)
  const press = async (name: string) => {
    const button = [...box.querySelectorAll('button')].find(({ textContent }) => textContent === `${name} more`)!
    button.focus()
    await act(async () => button.click())
  }
  const back = () => act(async () => void navigator.back())
  const steps = [() => press('/home'), () => act(async () => arrive(' loaded')), () => press('/form'), back, back]
  const heard: (string | null | undefined)[] = []
  for (const step of steps) {
    await step()
    await act(async () => void await new Promise((done) => { setTimeout(done, 600) }))
    heard.push(document.activeElement?.textContent)
  }
  expect(heard).toEqual(['/form', '/form loaded', 'question', '/form more', '/home more'])
})

it('who does one task after the other goes on from the heading of the next', async () => {
  function Visit() {
    const [task, setTask] = useState(1)
    return (
      <>
        <h1>visit</h1>
        <h2>client</h2>
        <section key={task}><h2>task {task}</h2><button type="button" onClick={() => setTask(task + 1)}>done</button></section>
        <h2>fees</h2>
      </>
    )
  }
  const { box } = await start(() => <Visit />)
  await act(async () => void await new Promise((done) => { setTimeout(done, 600) }))
  for (const next of ['task 2', 'task 3']) {
    const button = box.querySelector('button')!
    button.focus()
    await act(async () => button.click())
    expect(document.activeElement?.textContent).toBe(next)
  }
})

it.each<[string, (page: Page) => unknown]>([
  ['page', (page) => page.push('/order')],
  ['dialog', (page) => page.showDialog(() => <h2>Call for help?</h2>)],
])('a press that is repeated opens one %s', async (_what, open) => {
  function View() {
    const page = usePage()
    return <button type="button" onClick={() => void open(page)}>more</button>
  }
  const { navigator, box } = await start(() => <View />)
  const button = box.querySelector('button')!
  await act(async () => {
    button.click()
    button.click() // before anything could be drawn
  })
  await act(async () => button.click())
  expect(navigator.stack).toHaveLength(2)
})
