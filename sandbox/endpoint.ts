import type { IncomingHttpHeaders } from 'node:http'

import type { Account } from './scene/accounts'
import type { Server, Space, Store } from './space'

/** One call of an API. What `answer` returns is sent in an envelope, unless `bare` is set or it returns a `Response`. */
export interface Endpoint {
  method: 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE'
  path: string
  /** The servers that have this call. The others answer 404, so that a call to the wrong server is noticed. */
  servers: readonly Server[]
  /** The envelope's message, which the app shows after some calls. */
  message?: string
  bare?: true
  answer(call: Call): unknown
}

/** `Body` is the body as the app sends it: the `Wire` type of its request record. */
export interface Call<Body = unknown> {
  space: Space
  store: Store
  params: Record<string, string>
  query: Record<string, string>
  headers: IncomingHttpHeaders
  body: Body
  /** The account that calls, known by its token or uuid. Reading it refuses a call that has neither. */
  readonly me: Account
}

/** An endpoint throws this to refuse a call; the app shows the message. Only a `bare` endpoint needs another status. */
export class Refusal extends Error {
  /** `data` is sent with the message, such as the balance of a wallet that holds too little. */
  constructor(message: string, readonly status = 200, readonly data?: unknown) {
    super(message)
  }
}
