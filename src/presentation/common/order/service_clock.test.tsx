// @vitest-environment happy-dom
import { act } from 'react'
import { createRoot } from 'react-dom/client'
import { expect, it, vi } from 'vitest'

import { toServerTime } from '@/core/utils/date_texts'

import { ServiceClock } from './service_clock'

Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true })

it('asks how the time stands until it is known, and again once it is over, also after the phone slept', async () => {
  vi.useFakeTimers({ now: new Date('2026-01-01T10:00:00+08:00') })
  const onAsk = vi.fn(async () => {})
  const root = createRoot(document.createElement('div'))
  const show = (statusCode: string | null) => act(async () => root.render(
    <ServiceClock
      onAsk={onAsk}
      time={statusCode === null ? null : {
        statusCode, statusName: null, hours: 2, note: null, serviceStartTime: null, serviceEndTime: null,
        serviceScheduleEndTime: toServerTime(new Date('2026-01-01T12:00:00+08:00')),
      }}
    />,
  ))
  const askedIn = async (seconds: number) => {
    onAsk.mockClear()
    await act(() => vi.advanceTimersByTimeAsync(seconds * 1000))
    return onAsk.mock.calls.length
  }
  await show(null)
  const sight = vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden')
  expect(await askedIn(60), 'behind another app').toBe(0)
  sight.mockRestore()
  expect(await askedIn(6)).toBeGreaterThan(1)
  expect(await askedIn(3600), 'while the server is down').toBeLessThan(200)
  await show('processing')
  expect(await askedIn(60)).toBe(0)
  vi.setSystemTime(new Date('2026-01-01T12:30:00+08:00'))
  expect(await askedIn(6), 'while the server still says that it runs').toBeGreaterThan(1)
  await show('overtime')
  expect(await askedIn(60)).toBe(0)
  vi.useRealTimers()
})
