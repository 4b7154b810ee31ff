import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'

import { expect, it, onTestFinished } from 'vitest'

import { caregiver, careReceiver } from '../scene/accounts'
import { sandbox } from '../server'

it('brings a step of an order to the other party alone, with what the platform knows of it', async () => {
  const server = createServer(sandbox((_, response) => response.end()))
  await new Promise<void>((done) => server.listen(0, done))
  onTestFinished(() => {
    server.close()
    server.closeAllConnections()
  })
  const call = async (path: string, body?: object) => {
    const address = `http://127.0.0.1:${(server.address() as AddressInfo).port}${path}`
    return fetch(address, body && { method: 'POST', body: JSON.stringify(body) })
  }
  const api = '/platform/cg/api/v1/notifications/message-push'

  /** A phone on which this person is signed in. Calling the result waits for the next push message there. */
  const phoneOf = async ({ uuid }: { uuid: string }, role: string) => {
    const { body } = await call(`/sandbox/push/${role}`)
    const reader = body!.pipeThrough(new TextDecoderStream()).getReader()
    await reader.read()
    await call(`${api}/register-device`, { uuid, role, registration_id: role })
    return async () => JSON.parse(JSON.parse((await reader.read()).value!.replace('data: ', '')).payload)
  }
  const nextOfReceiver = await phoneOf(careReceiver, 'cr')
  const nextOfCaregiver = await phoneOf(caregiver, 'cg')
  const parties = { cr: careReceiver.uuid, cg: caregiver.uuid }
  const order = { ...parties, news: { service_type: 1 }, requests: { 3: { amount: 25 } } }
  await call('/sandbox/state', { orders: { 12: order } })

  const step = { order_id: 12, request_id: 3, msg_type: 'cg_payment_authorization_request' }
  await call(`${api}/send-notification`, { ...step, uuid: caregiver.uuid })
  expect(await nextOfReceiver()).toEqual({ ...step, service_type: 1, amount: 25 })
  await call('/sandbox/push', { uuid: caregiver.uuid, message: { order_id: 5 } })
  expect(await nextOfCaregiver()).toEqual({ order_id: 5 })
})
