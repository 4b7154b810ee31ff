// @vitest-environment happy-dom
import { act } from 'react'
import { createRoot } from 'react-dom/client'
import { expect, it, vi } from 'vitest'

import { AppException } from '@/core/network/app_exception'

import { useSuggestions } from './use_suggestions'

Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true })

it('asks once after a pause, for whole words, and shows only what belongs to the text', async () => {
  vi.useFakeTimers()
  const asked: string[] = []
  const answers: ((found: string[] | Promise<never>) => void)[] = []
  let field: ReturnType<typeof useSuggestions<string>>
  function Field() {
    field = useSuggestions<string>((text) => {
      asked.push(text)
      return new Promise((answer) => answers.push(answer))
    })
    return null
  }
  await act(async () => createRoot(document.createElement('div')).render(<Field />))
  const type = (text: string, composing = false) => act(async () => field.onChanged(text, composing))
  const wait = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms))
  const answer = (index: number, found: string[] | Promise<never>) => act(async () => answers[index]!(found))
  const shown = () => [field.state, ...field.found]

  await type('华')
  await wait(900)
  await type('华山')
  await wait(900)
  await type('华shan医', true)
  await wait(5000)
  expect([asked, shown()]).toEqual([[], ['loading']])
  await type('华山医')
  await wait(1000)
  await type('瑞金', true)
  await wait(1000)
  expect(asked, 'also for a word written by hand, which the keyboard holds open').toEqual(['华山医', '瑞金'])
  await answer(1, ['瑞金医院'])
  await answer(0, ['华山医院'])
  expect(shown()).toEqual(['success', '瑞金医院'])

  await type('瑞')
  expect(shown(), 'gone with the next key').toEqual(['loading'])
  await wait(1000)
  await act(async () => field.end())
  await answer(2, ['瑞金医院'])
  expect(shown(), 'a choice ends the search').toEqual(['idle'])

  await type('仁济')
  await wait(1000)
  await answer(3, Promise.reject(new AppException('系统维护中')))
  expect(shown()).toEqual(['error'])
  await type('  ')
  await wait(1000)
  expect([asked.length, shown()]).toEqual([4, ['idle']])
})
