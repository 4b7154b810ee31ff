import { afterEach, beforeEach, expect, it, vi } from 'vitest'

import { text, whole } from '@/core/wire/readers'
import { record } from '@/core/wire/record'
import type { UserRole } from '@/domain/user_role'

import { ApiClient } from './api_client'

type Answer = (init: RequestInit) => Response | Promise<Response>

/** The person who is signed in. Once their session has expired they don't come back, unless a test says so. */
const account = {
  token: 'anna', uuid: 'a', role: 'cr' as UserRole, signedOut: [] as string[], waitForReturn: async (_uuid: string) => false,
}
const sent = vi.fn<(url: string, init: RequestInit) => void>()
let answers: Answer[]

const json = (body: unknown, headers = {}, status = 200): Answer => () =>
  new Response(JSON.stringify(body), { status, headers: { 'content-type': 'application/json', ...headers } })
const broken: Answer = () => new Response('{"da', { headers: { 'content-type': 'application/json' } })
const webPage: Answer = () => new Response('<!doctype html><title>登录 Wi-Fi</title>', { headers: { 'content-type': 'text/html' } })
const refusal: Answer = () => new Response('', { status: 401 })
const silence: Answer = ({ signal }) =>
  new Promise((_, reject) => signal?.addEventListener('abort', () => reject(new Error('aborted'))))
const noConnection: Answer = () => Promise.reject(new TypeError('Failed to fetch'))

const installed = { appName: '', packageName: '', versionName: '2.1.0', buildNumber: '34' }
const clientOf = (packageInfo = async () => installed) =>
  new ApiClient({
    token: () => account.token,
    role: () => account.role,
    uuid: () => account.uuid,
    waitForReturn: (uuid) => account.waitForReturn(uuid),
    unauthorized: async (token) => {
      account.signedOut.push(token)
      account.uuid = ''
    },
  }, packageInfo)

const headerOf = (call: number, name: string) => new Headers(sent.mock.calls[call]?.[1].headers).get(name)

beforeEach(() => {
  vi.useFakeTimers()
  vi.stubEnv('VITE_CG_BASE_URL', 'https://cg.test')
  vi.stubEnv('VITE_CR_BASE_URL', 'https://cr.test')
  Object.assign(account, { token: 'anna', uuid: 'a', role: 'cr', signedOut: [], waitForReturn: async () => false })
  answers = []
  sent.mockReset()
  vi.stubGlobal('fetch', async (url: string, init: RequestInit) => {
    sent(url, init)
    return (answers.shift() ?? json({}))(init)
  })
})

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllEnvs()
  vi.unstubAllGlobals()
  vi.restoreAllMocks()
})

it.each<[UserRole, string, string, string | null]>([
  ['cr', '/api/v1/orders', 'https://cr.test/api/v1/orders', 'Bearer anna'],
  ['cr', '/api/v1/services/3', 'https://cg.test/api/v1/services/3', 'Bearer anna'],
  ['cg', '/api/v1/orders', 'https://cg.test/api/v1/orders', 'Bearer anna'],
  ['guest', '/api/v1/deepseek/customer-service', 'https://cr.test/api/v1/deepseek/customer-service', 'Bearer anna'],
  ['cr', 'https://cg.test/api/v1/x', 'https://cg.test/api/v1/x', 'Bearer anna'],
  ['cr', 'https://maps.test/geocoder', 'https://maps.test/geocoder', null],
  ['cr', 'https://cg.test.maps.test/x', 'https://cg.test.maps.test/x', null],
  ['cr', 'https://cg.test@maps.test/x', 'https://cg.test@maps.test/x', null],
])('sends a %s asking for %s to %s, with the token only to our servers', async (role, path, address, authorization) => {
  account.role = role
  await clientOf().rawRequest('GET', path)
  expect(sent.mock.calls[0]![0]).toBe(address)
  expect(headerOf(0, 'authorization')).toBe(authorization)
})

it('names the app in every request and writes query and body as the servers read them', async () => {
  const client = clientOf(async () => ({ ...installed, versionName: '2.1.0-内测', buildNumber: 'beta' }))
  await client.rawRequest('POST', '/a?x=1', {
    queryParameters: { pageIndex: 2, service_type: null, start_time: undefined, name: '张 三' },
    data: record({ order_id: whole }).write({ orderId: 7 }),
  })
  await client.rawRequest('POST', '/a', { data: 'bare-uuid' })
  await client.rawRequest('POST', '/a', { data: new FormData() })
  const [url, init] = sent.mock.calls[0]!
  expect(url).toBe('https://cr.test/a?x=1&pageIndex=2&service_type=&name=%E5%BC%A0+%E4%B8%89')
  expect(init.body).toBe('{"order_id":7}')
  expect(init.headers).toMatchObject({ platform: 'android', version: '2.1.0-', version_code: '0' })
  expect([0, 1, 2].map((call) => headerOf(call, 'content-type'))).toEqual(['application/json', 'text/plain', null])
})

it('writes once where servers and browser can, and follows no redirect', async () => {
  const form = new FormData()
  form.append('name', '张三')
  const order = record({ order_id: whole }).write({ orderId: 7 })
  const client = clientOf()
  await client.rawRequest('POST', '/a', { data: order })
  expect(sent.mock.calls[0]![1]).toMatchObject({ body: '{"order_id":7}', redirect: 'error' })
  vi.stubEnv('VITE_API_HTTP2', 'true')
  const arrived = []
  for (const [method, data] of [['POST', order], ['POST', form], ['DELETE', undefined]] as const) {
    await client.rawRequest(method, '/a', { data })
    const [url, init] = sent.mock.lastCall!
    expect(init).toMatchObject({ duplex: 'half', body: expect.any(ReadableStream), redirect: 'error' })
    arrived.push(new Request(url, init))
  }
  expect(await arrived[0]!.json()).toEqual({ order_id: 7 })
  expect((await arrived[1]!.formData()).get('name')).toBe('张三')
  expect(await arrived[2]!.text()).toBe('')
  await client.rawRequest('GET', '/a')
  expect(sent.mock.lastCall![1]).not.toHaveProperty('duplex')

  const older = new Request('data:,', { method: 'POST', body: '[object ReadableStream]' })
  vi.stubGlobal('Request', function request() { return older })
  await client.rawRequest('POST', '/a', { data: order })
  expect(sent.mock.lastCall![1]).toMatchObject({ body: '{"order_id":7}' })
})

it.each<[string, string, Answer[], number, string | null]>([
  ['a GET that times out', 'GET', [silence], 2, null],
  ['a GET that times out twice', 'GET', [silence, silence], 2, '网络连接超时，请检查网络后重试'],
  ['a GET that times out, then finds the session expired', 'GET', [silence, refusal], 2, '网络请求失败，FailureKind.expired'],
  ['a POST that times out', 'POST', [silence], 1, '网络连接超时，请检查网络后重试'],
  ['a GET without connection', 'GET', [noConnection], 1, '网络请求失败，FailureKind.connectionError'],
  ['a GET with status 500', 'GET', [json({}, {}, 500)], 1, '网络请求失败，FailureKind.badResponse'],
  ['a POST with a broken answer', 'POST', [broken], 1, '网络请求失败，FailureKind.badResponse'],
  ['a POST that somebody else answers with a web page', 'POST', [webPage], 1, '网络请求失败，FailureKind.badResponse'],
])('%s (%s)', async (_what, method, given, times, message) => {
  answers = given
  const outcome = clientOf().rawRequest(method, '/a').then(() => null, (error: Error) => error.message)
  await vi.advanceTimersByTimeAsync(62_000)
  expect(await outcome).toBe(message)
  expect(sent).toHaveBeenCalledTimes(times)
})

it('sends a POST later when it could not even be put together at first', async () => {
  const packageInfo = vi.fn(async () => installed).mockRejectedValueOnce(new Error('busy'))
  const outcome = clientOf(packageInfo).rawRequest('POST', '/a')
  await vi.advanceTimersByTimeAsync(1000)
  expect((await outcome).statusCode).toBe(200)
  expect(sent).toHaveBeenCalledTimes(1)
})

it('signs out only whom a server of ours refuses now', async () => {
  const client = clientOf()
  const refused = async (path: string, kind: string, during = () => {}) => {
    answers = [() => { during(); return new Response('', { status: 401 }) }]
    await expect(client.rawRequest('POST', path)).rejects.toMatchObject({ kind })
  }
  await refused('https://maps.test/x', 'badResponse')
  await refused('/a', 'expired', () => { account.token = 'bert' })
  expect(account.signedOut).toEqual([])
  await refused('/a', 'expired')
  expect(account.signedOut).toEqual(['bert'])
})

it('keeps what is about a person on the phone unless they are signed in, and lets a read wait for them', async () => {
  const client = clientOf()
  const ask = (method: string, uuid: string) => client.rawRequest(method, '/a', { queryParameters: { uuid } })
    .then(({ data }) => data, ({ kind }: { kind: string }) => kind)
  account.uuid = ''
  expect([await ask('GET', ''), await ask('POST', 'a')]).toEqual(['expired', 'expired'])
  expect(sent).not.toHaveBeenCalled()

  Object.assign(account, { uuid: 'a', waitForReturn: async (uuid: string) => {
    Object.assign(account, { uuid, token: 'anna again' })
    return true
  } })
  answers = [refusal, json({ of: 'anna' }), refusal]
  expect([await ask('GET', 'a'), await ask('POST', 'a')]).toEqual([{ of: 'anna' }, 'expired'])
  expect(headerOf(1, 'authorization')).toBe('Bearer anna again')
  expect(sent).toHaveBeenCalledTimes(3)
})

it('answers a GET from memory for as long as the server allows, then asks whether the answer still holds', async () => {
  const client = clientOf()
  const read = async (method = 'GET') => (await client.rawRequest(method, '/a')).data
  answers = [json({ n: 1 }, { 'cache-control': 'max-age=60', etag: '"1"' })]
  await read()
  await vi.dynamicImportSettled()
  expect(await read()).toEqual({ n: 1 })
  expect(sent).toHaveBeenCalledTimes(1)

  vi.advanceTimersByTime(61_000)
  answers = [() => new Response(null, { status: 304, headers: { 'cache-control': 'max-age=60', etag: '"1"' } })]
  expect([await read(), await read()]).toEqual([{ n: 1 }, { n: 1 }])
  expect(headerOf(1, 'if-none-match')).toBe('"1"')
  expect(sent).toHaveBeenCalledTimes(2)

  answers = [json({ n: 2 })]
  expect(await read('POST')).toEqual({ n: 2 })
})

it('never shows one person what was kept for another', async () => {
  const client = clientOf()
  const forAnna = json({ of: 'anna' }, { 'cache-control': 'max-age=60' })
  answers = [forAnna]
  await client.rawRequest('GET', '/a')
  await vi.dynamicImportSettled()

  // One answer for Anna is still on its way while Bert signs in and makes his first call.
  const slowly: Answer = (init) => new Promise((resolve) => setTimeout(() => resolve(forAnna(init)), 500))
  answers = [slowly, json({ of: 'bert' }), json({ of: 'bert' })]
  const late = client.rawRequest('GET', '/b')
  await vi.advanceTimersByTimeAsync(0)
  account.token = 'bert'
  expect((await client.rawRequest('GET', '/a')).data).toEqual({ of: 'bert' })
  vi.advanceTimersByTime(500)
  await late
  await vi.dynamicImportSettled()
  expect((await client.rawRequest('GET', '/b')).data).toEqual({ of: 'bert' })
})

it('logs neither tokens nor what a query or a body holds', async () => {
  const printed: unknown[] = []
  for (const level of ['debug', 'info', 'warn', 'error'] as const) {
    vi.spyOn(console, level).mockImplementation((line) => printed.push(line))
  }
  answers = [json({ phone: '13800000000' }), refusal]
  const call = { queryParameters: { phone: '13800000000' }, data: record({ phone: text }).write({ phone: '13800000000' }) }
  await clientOf().rawRequest('POST', '/a', call)
  await clientOf().rawRequest('POST', 'https://cr.test/a?phone=13800000000', call).catch(() => {})
  expect(printed.length).toBeGreaterThan(3)
  expect(printed.join('\n')).not.toMatch(/13800000000|anna/)
})
