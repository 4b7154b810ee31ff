import type { IncomingHttpHeaders } from 'node:http'

import type { Account } from './scene/accounts'
import type { Server, Space, Store } from './space'

/** One call of an API. What it answers travels in an envelope, unless it is `bare` or a whole `Response`. */
export interface Endpoint {
  method: 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE'
  path: string
  /** The others answer 404, so that a call to the wrong server shows. */
  servers: readonly Server[]
  /** The envelope's message, which the app shows after some calls. */
  message?: string
  bare?: true
  answer(call: Call): unknown
}

/** `Body` is what the app's record of the request puts on the wire. */
export interface Call<Body = unknown> {
  space: Space
  store: Store
  params: Record<string, string>
  query: Record<string, string>
  headers: IncomingHttpHeaders
  body: Body
  /** Who calls, by token or uuid. Reading it refuses a call that came without either. */
  readonly me: Account
}

/** Thrown to say no. The app shows the message; only a `bare` endpoint needs another status than 200 for it. */
export class Refusal extends Error {
  /** `data` goes along, such as how much the wallet holds. */
  constructor(message: string, readonly status = 200, readonly data?: unknown) {
    super(message)
  }
}
