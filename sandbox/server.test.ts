import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'

import { afterAll, beforeAll, expect, it } from 'vitest'

import { accounts, caregiver, careReceiver, newCaregiver } from './scene/accounts'
import { sandbox } from './server'

const server = createServer(sandbox((_, response) => response.end('the app')))
let origin = ''

beforeAll(async () => {
  await new Promise<void>((done) => server.listen(0, done))
  origin = `http://127.0.0.1:${(server.address() as AddressInfo).port}`
})
afterAll(() => server.close())

/** Calls as one browser does, in a space of its own. */
function visitor(space: string) {
  return async (method: string, path: string, body?: object, token?: string) => {
    const headers = { cookie: `space=${space}`, ...(token && { authorization: `Bearer ${token}` }) }
    const answer = await fetch(origin + path, { method, headers, body: body && JSON.stringify(body) })
    const text = await answer.text()
    return { status: answer.status, ...(text && JSON.parse(text)) }
  }
}

const cg = '/platform/cg/api/v1'
const cr = '/platform/cr/api/v1'
const phone = '+8613912345678'
const byCode = (role: string) => ({ phone, role, verification_code: '123456' })
const byPassword = { phone: careReceiver.phone, password: 'Care1234', role: 'cr' }

it('keeps spaces apart and remembers the one that a page was opened with', async () => {
  const [one, other] = [visitor('one'), visitor('other')]
  const known = Object.keys(accounts).length
  await one('POST', `${cg}/login/phone/login-phone`, byCode('cr'))
  expect(Object.keys((await one('GET', '/sandbox/state')).accounts)).toHaveLength(known + 1)
  expect(Object.keys((await other('GET', '/sandbox/state')).accounts)).toHaveLength(known)
  await one('POST', '/sandbox/reset')
  expect(Object.keys((await one('GET', '/sandbox/state')).accounts)).toHaveLength(known)

  const opened = await fetch(`${origin}/guest/home?space=%E4%B8%80&tab=1`, { redirect: 'manual' })
  expect([opened.status, opened.headers.get('location')]).toEqual([302, '/guest/home?tab=1'])
  const cookie = opened.headers.get('set-cookie')?.split(';')[0] ?? ''
  const update = { has_update: true }
  await fetch(`${origin}/sandbox/state`, { method: 'POST', headers: { cookie }, body: JSON.stringify({ update }) })
  const seen = await fetch(`${origin}/sandbox/state?space=一`)
  expect(await seen.json()).toMatchObject({ update })
})

it('answers each role with its own registration, and a new phone with a new account', async () => {
  const call = visitor('roles')
  const signedIn = await call('POST', `${cg}/login/password`, byPassword)
  expect(signedIn).toMatchObject({ code: 200, success: true, data: { uuid: careReceiver.uuid, register_status: true } })
  const asCaregiver = await call('POST', `${cg}/login/password`, { ...byPassword, role: 'cg' })
  expect(asCaregiver.data).toEqual({ ...signedIn.data, register_status: false, onboarding_status: false })

  const { data } = await call('POST', `${cg}/register/phone/verify`, byCode('cr'))
  expect(data).toEqual({ uuid: expect.any(String) })
  const consent = { uuid: data.uuid, role_code: 'cr', terms_version_id: 1 }
  expect((await call('POST', `${cg}/terms/term_consent`, consent)).data.register_status).toBe(true)
  const later = await call('POST', `${cr}/login/phone/login-phone`, byCode('cr'))
  expect(later.data).toMatchObject({ uuid: data.uuid, register_status: true })
})

it('serves a token with its own uuid only, and a uuid without any token', async () => {
  const call = visitor('tokens')
  const { data } = await call('POST', `${cg}/login/password`, byPassword)
  const pending = (uuid: string, token?: string) => call('GET', `${cr}/terms/pending/grouped/${uuid}`, undefined, token)

  expect(await pending(careReceiver.uuid, data.access_token)).toMatchObject({ status: 200, code: 200 })
  expect(await pending(caregiver.uuid)).toMatchObject({ status: 200, code: 200 })
  expect(await pending(caregiver.uuid, data.access_token)).toMatchObject({ status: 200, code: 400, success: false })
  expect(await pending('nobody')).toMatchObject({ status: 200, code: 400, success: false })
  await call('POST', '/sandbox/state', { accounts: { [careReceiver.uuid]: { token: null } } })
  expect(await pending(careReceiver.uuid, data.access_token)).toMatchObject({ status: 401, code: 401 })
})

it('obeys an order for the next matching calls, and only for these', async () => {
  const call = visitor('next')
  const path = '/api/v1/services/:id'
  const next = async (order: object) => {
    await call('POST', '/sandbox/next', { path, ...order })
    return call('GET', `${cg}/services/3`)
  }
  expect(await next({ refuse: '已下架' })).toMatchObject({ status: 200, code: 400, message: '已下架', success: false })
  expect(await next({ status: 503, times: 2 })).toMatchObject({ status: 503 })
  expect(await call('GET', `${cg}/services`)).toMatchObject({ status: 200 })
  expect(await call('GET', `${cg}/services/3`)).toMatchObject({ status: 503 })
  await expect(next({ drop: true })).rejects.toThrow()
  const start = performance.now()
  expect(await next({ delay: 60 })).toMatchObject({ status: 200, id: 3 })
  expect(performance.now() - start).toBeGreaterThan(55)
  expect(await next({ method: 'POST', status: 500 })).toMatchObject({ status: 200 })

  const contact = '/api/v1/main/share/contact_us'
  await call('POST', '/sandbox/next', { path: contact, lose: true })
  await expect(call('POST', `/platform/cg${contact}`, { message_content: '你好' })).rejects.toThrow()
  expect((await call('GET', '/sandbox/state')).contactMessages).toHaveLength(1)
})

it('shows what was asked of which server, without secrets', async () => {
  const call = visitor('requests')
  await call('POST', `${cr}/login/password`, byPassword, 'an-old-token')
  expect(await call('GET', `${cr}/services?role=cr`)).toMatchObject({ status: 404, success: false })
  const { status: _, ...seen } = await call('GET', '/sandbox/requests')
  expect(Object.values(seen)).toMatchObject([
    { server: 'cr', path: '/api/v1/login/password', headers: { authorization: '***' }, body: { role: 'cr' } },
    { server: 'cr', method: 'GET', path: '/api/v1/services', query: { role: 'cr' } },
  ])
  expect(JSON.stringify(seen)).not.toMatch(/Care1234|an-old-token/)
})

it('offers a paid order to caregivers nearby, and gives it to the first one who may take it', async () => {
  const call = visitor('market')
  const market = async (rest: string) => {
    const { data } = await call('GET', `${cg}/orders/cg/nearby?lat=32.067&lon=118.77&pageCount=20&uuid=${caregiver.uuid}&${rest}`)
    return Object.values<{ order_id: number; distance_m: number }>(data)
  }
  const [nearest, ...others] = await market('type=1&radius=100000&pageIndex=1')
  const distances = others.map(({ distance_m }) => distance_m)
  expect(distances).toEqual(distances.toSorted((one, other) => one - other))
  expect(await market('type=1&radius=2000&pageIndex=1')).toEqual([nearest])
  expect(await market('type=2&radius=100000&pageIndex=3')).toHaveLength(5)

  const take = (uuid: string) => call('PUT', `${cg}/orders/cg/${nearest!.order_id}/take`, { uuid })
  const detail = (uuid: string) => call('GET', `${cg}/orders/cg/order/${nearest!.order_id}/detail?uuid=${uuid}`)
  expect(await take(caregiver.uuid)).toMatchObject({ success: false, message: '请先开始接单' })
  await call('POST', `${cg}/orders/cg/start-accepting?uuid=${caregiver.uuid}`)
  await call('POST', `${cg}/orders/cg/start-accepting?uuid=${newCaregiver.uuid}`)
  expect(await take(newCaregiver.uuid), 'has tasks to do').toMatchObject({ success: false })
  expect(await take(caregiver.uuid)).toMatchObject({ data: { take_status: true } })
  expect(await take(caregiver.uuid)).toMatchObject({ success: false, message: expect.stringContaining('已被接单') })
  expect(await market('type=1&radius=2000&pageIndex=1')).toEqual([])
  expect(await detail(caregiver.uuid)).toMatchObject({ data: { order_status: 2 } })
  expect(await detail(newCaregiver.uuid)).toMatchObject({ success: false })
})
