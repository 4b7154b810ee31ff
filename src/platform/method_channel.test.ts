import { afterEach, beforeEach, expect, it, vi } from 'vitest'

import type { Host } from './host'
import { MethodChannel } from './method_channel'

beforeEach(() => {
  vi.useFakeTimers()
  vi.stubGlobal('document', { visibilityState: 'visible' })
})
afterEach(() => { delete globalThis.nativeHost })

it.each<[string, Host['invoke'], boolean]>([
  ['says yes', async () => true, true],
  ['says no', async () => false, false],
  ['answers something else', async () => 'true', false],
  ['fails', () => Promise.reject(new Error('no such method')), false],
  ['breaks', () => { throw new Error('gone') }, false],
  ['never answers', () => new Promise(() => {}), false],
])('a host that %s never keeps anybody waiting', async (_, invoke, answer) => {
  globalThis.nativeHost = { invoke }
  const opened = new MethodChannel('com.quvo.app/links').agrees('openInApp', 'tel:120')
  await vi.advanceTimersByTimeAsync(10_000)
  expect(await opened).toBe(answer)
})

it('a host has all the time that passes under another app', async () => {
  let answer: (isOpen: boolean) => void = () => {}
  globalThis.nativeHost = { invoke: () => new Promise((resolve) => { answer = resolve }) }
  vi.stubGlobal('document', { visibilityState: 'hidden' })
  const opened = new MethodChannel('com.quvo.app/links').agrees('openInApp', 'tel:120')
  await vi.advanceTimersByTimeAsync(3_600_000)
  answer(true)
  expect(await opened).toBe(true)
})
