import { afterEach, beforeEach, expect, it, vi } from 'vitest'

import { countDown, countDownSeen } from './count_down'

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

it('begins anew when nobody could see it, when the phone slept and when the clock was changed', () => {
  const heard: number[] = []
  let isSeen = true
  countDownSeen(4, () => isSeen, (left) => heard.push(left))
  const wait = (seconds: number) => vi.advanceTimersByTime(seconds * 1000)
  wait(2)
  isSeen = false
  wait(2)
  isSeen = true
  wait(1)
  vi.setSystemTime(Date.now() + 60_000)
  wait(10)
  expect(heard).toEqual([3, 2, 4, 4, 3, 4, 3, 2, 1, 0])
})
