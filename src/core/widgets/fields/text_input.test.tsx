// @vitest-environment happy-dom
import { act, useState } from 'react'
import { createRoot } from 'react-dom/client'
import { expect, it } from 'vitest'

import { TextInput } from './text_input'

Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true })

it('sends a word that the keyboard holds open, once', async () => {
  const sent: string[] = []
  function Chat() {
    const [text, setText] = useState('')
    const send = () => {
      sent.push(text)
      setText('')
    }
    return <TextInput value={text} onChanged={setText} onSubmitted={send} />
  }
  await act(async () => createRoot(document.body).render(<Chat />))
  const field = document.querySelector('input')!
  const happen = (event: Event) => act(async () => field.dispatchEvent(event))
  const compose = async (text: string) => {
    await happen(new CompositionEvent('compositionstart', { bubbles: true }))
    field.value = text
    await happen(new InputEvent('input', { bubbles: true }))
  }
  const pressEnter = (keyCode: number) =>
    happen(new KeyboardEvent('keydown', { key: 'Enter', keyCode, isComposing: true, bubbles: true }))

  await compose('tou')
  await pressEnter(229)
  expect(sent, 'this key ends the word').toEqual([])
  await compose('头晕')
  await pressEnter(13)
  expect(field.value).toBe('')
  await compose('咳嗽')
  await pressEnter(13)
  expect(sent).toEqual(['头晕', '咳嗽'])
})
