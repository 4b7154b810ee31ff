import { beforeEach, expect, test, vi } from 'vitest'

import type { Page } from '@/core/navigation/navigator'
import { Scope } from '@/core/state/scope'

import { findPosition } from './find_position'

const phone = vi.hoisted(() => ({ permission: 'notAsked', answer: 'granted', position: null as unknown, asked: 0, told: 0 }))

vi.mock('@/platform/permissions', () => ({ permissionStatus: async () => phone.permission }))
vi.mock('@/platform/location', () => ({ getCurrentLocationBySdk: async () => phone.position }))
vi.mock('@/presentation/common/permissions/request_permission_with_rationale', () => ({
  requestPermissionWithRationale: async () => {
    phone.asked++
    if (phone.permission !== 'granted') phone.permission = phone.answer
    return phone.permission === 'granted'
  },
}))

const here = { latitude: 32.067, longitude: 118.77 }
const page = { showDialog: async () => void phone.told++ } as unknown as Page

beforeEach(() => Object.assign(phone, { permission: 'notAsked', answer: 'granted', position: here, asked: 0, told: 0 }))

test.each([
  ['granted', here, here, 0],
  ['granted', null, null, 1],
  ['granted', { latitude: 32.067 }, null, 1],
  ['denied', here, null, 1],
  ['permanentlyDenied', here, null, 0], // the way to the settings was shown with the question
])('permission %s, position %j: %j, told %i times', async (answer, position, expected, told) => {
  Object.assign(phone, { answer, position })
  expect(await findPosition(page, new Scope())).toEqual(expected)
  expect(phone.told).toBe(told)
})

test('it asks and tells once a run, and finds the position as soon as it may', async () => {
  const scope = new Scope()
  phone.answer = 'denied'
  expect([await findPosition(page, scope), await findPosition(page, scope)]).toEqual([null, null])
  phone.permission = 'granted'
  expect(await findPosition(page, scope)).toEqual(here)
  expect(phone).toMatchObject({ asked: 1, told: 1 })
})
