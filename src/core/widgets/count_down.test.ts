import { afterEach, beforeEach, expect, it, vi } from 'vitest'

import { countDown } from './count_down'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

it('tells every second down to 0 and ends there', () => {
  const heard: number[] = []
  countDown(3, (left) => heard.push(left))
  vi.advanceTimersByTime(10_000)
  expect(heard).toEqual([2, 1, 0])
})

it('follows the clock when the phone slept, and never counts up', () => {
  const heard: number[] = []
  countDown(60, (left) => heard.push(left))
  vi.advanceTimersByTime(1000)
  vi.setSystemTime(Date.now() + 30_000)
  vi.advanceTimersByTime(1000)
  vi.setSystemTime(Date.now() - 3_600_000)
  vi.advanceTimersByTime(1000)
  expect(heard).toEqual([59, 28, 27])
})
