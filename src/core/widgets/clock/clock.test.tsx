// @vitest-environment happy-dom
import { act } from 'react'
import { createRoot } from 'react-dom/client'
import { expect, it, vi } from 'vitest'

import { Clock } from './clock'
import { useHasCome } from './use_has_come'

Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true })

it('follows the clock while somebody sees it, and is right at once when they look again', async () => {
  vi.useFakeTimers({ now: 300 })
  let see: (isIntersecting: boolean) => void
  vi.stubGlobal('IntersectionObserver', class {
    constructor(tell: (places: { isIntersecting: boolean }[]) => void) { see = (isIntersecting) => tell([{ isIntersecting }]) }
    observe() {}
  })
  const box = document.createElement('div')
  const seen: string[] = []
  await act(async () => createRoot(box).render(
    <Clock>{(now) => (seen.push(String(now)), `${Math.floor(now / 1000)}`)}</Clock>,
  ))
  expect(box.textContent, 'from the first moment on').toBe('0')
  see!(true)
  vi.advanceTimersByTime(1700)
  expect([box.textContent, seen.slice(2)]).toEqual(['2', ['1000', '2000']])

  see!(false)
  vi.advanceTimersByTime(60_000)
  expect(box.textContent, 'covered').toBe('2')
  see!(true)
  expect(box.textContent).toBe('62')
  vi.setSystemTime(3_600_000) // the phone slept
  vi.advanceTimersByTime(1000)
  expect(box.textContent).toBe('3601')

  const visibility = vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden')
  vi.advanceTimersByTime(60_000)
  expect(box.textContent, 'another app is in front').toBe('3601')
  visibility.mockReturnValue('visible')
  document.dispatchEvent(new Event('visibilitychange'))
  expect(box.textContent).toBe('3661')
})

it('tells that a time has come to those who wait for it', async () => {
  vi.useFakeTimers({ now: 0 })
  const Door = () => (useHasCome(new Date(60_000)) ? 'open' : 'closed')
  const box = document.createElement('div')
  await act(async () => createRoot(box).render(<Door />))
  expect(box.textContent).toBe('closed')
  await act(async () => vi.advanceTimersByTime(65_000))
  expect(box.textContent).toBe('open')
})
