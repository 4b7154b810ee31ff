import type { IncomingMessage, RequestListener, ServerResponse } from 'node:http'
import { buffer } from 'node:stream/consumers'
import { pipeline } from 'node:stream/promises'

import { LRUCache } from 'lru-cache'
import { parse } from 'regexparam'

import { accounts } from './api/accounts'
import { assistants } from './api/assistants'
import { bills } from './api/bills'
import { cgHome } from './api/cg_home'
import { cgOrderProgress } from './api/cg_order_progress'
import { cgOrders } from './api/cg_orders'
import { cgProfile } from './api/cg_profile'
import { cgSignup } from './api/cg_signup'
import { cgTraining } from './api/cg_training'
import { cgWallet } from './api/cg_wallet'
import { changePhone } from './api/change_phone'
import { contact } from './api/contact'
import { controls } from './api/controls'
import { crFamily } from './api/cr_family'
import { crHealth } from './api/cr_health'
import { crHome } from './api/cr_home'
import { crMembership } from './api/cr_membership'
import { crOrderForm } from './api/cr_order_form'
import { crOrderProgress } from './api/cr_order_progress'
import { crOrders } from './api/cr_orders'
import { crProfile } from './api/cr_profile'
import { crSignup } from './api/cr_signup'
import { films } from './api/films'
import { crWallet } from './api/cr_wallet'
import { geocoder } from './api/geocoder'
import { notifications } from './api/notifications'
import { payments } from './api/payments'
import { people } from './api/people'
import { pictures } from './api/pictures'
import { pushes } from './api/push'
import { regions } from './api/regions'
import { services } from './api/services'
import { terms } from './api/terms'
import { version } from './api/version'
import { reply } from './reply'
import { newSpace } from './scene/new_space'
import type { Server, Space } from './space'

const routes = [
  ...accounts,
  ...assistants,
  ...cgHome,
  ...cgOrderProgress,
  ...cgOrders,
  ...cgProfile,
  ...cgSignup,
  ...cgTraining,
  ...cgWallet,
  ...changePhone,
  ...contact,
  ...controls,
  ...crFamily,
  ...crHealth,
  ...crHome,
  ...crMembership,
  ...crOrderForm,
  ...crOrderProgress,
  ...bills,
  ...crOrders,
  ...crProfile,
  ...crSignup,
  ...films,
  ...crWallet,
  ...geocoder,
  ...notifications,
  ...payments,
  ...people,
  ...pictures,
  ...pushes,
  ...regions,
  ...services,
  ...terms,
  ...version,
].map((endpoint) => ({ endpoint, ...parse(endpoint.path) }))

/** How many spaces are kept. A further one takes the place of the one that was used longest ago. */
const KEPT_SPACES = 100

/** Both API servers over one store, at `/platform/cg` and `/platform/cr`. Other addresses are left to `app`. */
export function sandbox(app: RequestListener): RequestListener {
  const spaces = new LRUCache<string, Space>({ max: KEPT_SPACES, memoMethod: newSpace })

  async function handle(request: IncomingMessage, response: ServerResponse) {
    const { method = 'GET', headers } = request
    const url = new URL(request.url ?? '/', `http://${headers.host}`)
    const [, api, apiPath] = /^\/platform\/(cg|cr)(\/.*)/.exec(url.pathname) ?? []
    const server: Server = api === 'cg' || api === 'cr' ? api : 'web'
    const path = apiPath ?? url.pathname
    const { space: chosen, ...query } = Object.fromEntries(url.searchParams)
    const route = routes.find(({ endpoint, pattern }) =>
      endpoint.method === method && endpoint.servers.includes(server) && pattern.test(path))

    if (!route && server === 'web' && method === 'GET' && !path.startsWith('/sandbox/')) {
      if (chosen === undefined) return app(request, response)
      url.searchParams.delete('space')
      return response.writeHead(302, {
        'Set-Cookie': `space=${encodeURIComponent(chosen)}; Path=/; SameSite=Lax`,
        Location: url.pathname + url.search,
      }).end()
    }

    const cookie = /(?:^|; )space=([^;]*)/.exec(headers.cookie ?? '')?.[1] ?? ''
    const space = spaces.memo(chosen ?? decodeURIComponent(cookie))
    const [, ...values] = route?.pattern.exec(path) ?? []
    const params = Object.fromEntries(values.map((value, index) => [route?.keys[index], decodeURIComponent(value)]))
    const asked = { server, method, path, query, headers, body: await bodyOf(request) }
    const answer = await reply(asked, space, route?.endpoint, params)
    // If the connection only closes, the browser may send the call again by itself. After an unreadable answer the call
    // fails, as on a bad line.
    if (!answer) return request.socket.end('gone')
    response.writeHead(answer.status, { 'cache-control': 'no-store', ...Object.fromEntries(answer.headers) })
    await pipeline(answer.body ?? [], response)
  }

  return (request, response) => {
    // This fails when a call can't be read, or when the browser has gone before its answer was complete.
    handle(request, response).catch((error: unknown) => {
      if (response.headersSent) response.destroy()
      else response.writeHead(400).end(String(error))
    })
  }
}

async function bodyOf(request: IncomingMessage): Promise<unknown> {
  const raw = await buffer(request)
  const type = request.headers['content-type'] ?? ''
  if (type.startsWith('multipart/')) return new Response(raw, { headers: { 'content-type': type } }).formData()
  const text = raw.toString()
  // Browsers send JSON as `text/plain`, too, when the app sets no content type.
  return type.startsWith('text/plain') && !text.startsWith('{') ? text : JSON.parse(text || '{}')
}
