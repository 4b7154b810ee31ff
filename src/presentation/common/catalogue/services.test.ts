import { beforeEach, expect, it, vi } from 'vitest'

import { Scope } from '@/core/state/scope'
import { uuidProvider, userRoleProvider } from '@/session/auth_provider'

import { pricesOf } from './price_text'
import { serviceDetailProvider, serviceProvider } from './service_providers'

const session = vi.hoisted(() => ({ uuid: '', role: 'guest', rawRequest: vi.fn() }))

vi.mock('@/session/auth_provider', async () => {
  const { provider } = await import('@/core/state/provider')
  return { uuidProvider: provider(() => session.uuid), userRoleProvider: provider(() => session.role) }
})
vi.mock('@/session/api_provider', async () => {
  const { ApiService } = await import('@/core/network/api_service')
  const { RequestWrapper } = await import('@/core/network/request_wrapper')
  const { provider } = await import('@/core/state/provider')
  return { requestWrapperProvider: provider(() => new RequestWrapper(new ApiService(session))) }
})

const answer = (...ids: unknown[]) => ({ data: { items: ids.map((id) => ({ id })) } })
const scope = new Scope()
const catalogue = scope.read(serviceProvider.notifier)
const shown = () => {
  const { data, state } = scope.read(serviceProvider)
  return [data?.items?.map(({ id }) => id), state]
}

beforeEach(() => void session.rawRequest.mockReset())

it('asks as the person who is signed in now, and for no other path than that of the service', async () => {
  session.rawRequest.mockResolvedValue(answer(1))
  await catalogue.load()
  Object.assign(session, { uuid: 'anna', role: 'cr' })
  scope.invalidate(uuidProvider)
  scope.invalidate(userRoleProvider)
  await catalogue.load()
  await scope.read(serviceDetailProvider('../users?uuid=ben').notifier).load()
  expect(session.rawRequest.mock.calls).toEqual([
    ['GET', '/api/v1/services', { queryParameters: {} }],
    ['GET', '/api/v1/services', { queryParameters: { uuid: 'anna', role: 'cr' } }],
    ['GET', '/api/v1/services/..%2Fusers%3Fuuid%3Dben', { queryParameters: { uuid: 'anna', role: 'cr' } }],
  ])
})

it.each([
  ['a broken connection', () => Promise.reject(new Error('lost'))],
  ['an answer without a body', async () => ({ data: null })],
  ['a refusal', async () => ({ data: { code: 500, success: false, message: '系统维护中' } })],
  ['an answer with one unreadable service', async () => answer(3, '4')],
])('%s leaves the last catalogue in place and says so', async (_, fail) => {
  session.rawRequest.mockResolvedValueOnce(answer(1, 2)).mockImplementationOnce(fail)
  await catalogue.load()
  await catalogue.load()
  expect(shown()).toEqual([[1, 2], 'error'])
  expect(scope.read(serviceProvider).error).toMatch(/^[\p{Script=Han}，]+$/u)
})

it('shows the answer to the last of several loads, whichever comes first', async () => {
  let arrive = (_late: object) => {}
  session.rawRequest.mockReturnValueOnce(new Promise((resolve) => { arrive = resolve })).mockResolvedValueOnce(answer(7))
  const first = catalogue.load()
  await catalogue.load()
  arrive(answer(5))
  await first
  expect(shown()).toEqual([[7], 'success'])
})

it.each([
  [null, { member: null, regular: null }],
  [{ price: 199, membershipPrice: null }, { member: null, regular: 199 }],
  [{ price: 99, membershipPrice: 0 }, { member: null, regular: 99 }],
  [{ price: null, membershipPrice: 88.5 }, { member: 88.5, regular: null }],
])('of the prices %o a person sees %o', (prices, expected) => {
  expect(pricesOf(prices && { ...prices, unit: null, content: null })).toEqual(expected)
})
