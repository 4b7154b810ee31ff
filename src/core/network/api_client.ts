import { QLogger } from '@/core/services/q_logger'
import type { Written } from '@/core/wire/readers'
import type { UserRole } from '@/domain/user_role'
import { readPackageInfo } from '@/platform/package_info'

import { ApiConfig } from './api_config'
import { TransportFailure } from './app_exception'
import { signalForReads } from './end_reads_with'
import type { ResponseCache } from './response_cache'
import { exchange, type HttpAnswer, type HttpRequest } from './transport'

const PAUSE_MS = 1000

/** Who is signed in, asked anew for every request. */
export interface ApiAccount {
  /** Empty while nobody is signed in. */
  token(): string
  role(): UserRole
  /** Empty while nobody is signed in. */
  uuid(): string
  /** Called when a server no longer accepts this token, though it is still the current one: the session has expired. */
  unauthorized(token: string): Promise<void>
  /**
   * Waits for a person whose session has expired: `true` once they have signed in again, `false` once their pages no longer
   * wait for them. For any other person it answers at once.
   */
  waitForReturn(uuid: string): Promise<boolean>
}

/** Named as on the wire. `null` travels as an empty value, `undefined` not at all. */
export type QueryParameters = Readonly<Record<string, string | number | boolean | null | undefined>>

export interface RequestOptions {
  queryParameters?: QueryParameters
  /** What a `record` has written is sent as JSON, a text or a form as it is. */
  data?: Written | FormData | string
}

export interface TransportResponse {
  readonly statusCode: number
  readonly statusMessage: string
  /** The decoded JSON, or `null` for an empty body. */
  readonly data: unknown
}

function addressOf(path: string, query: QueryParameters, role: UserRole): string {
  const address = /^https?:/.test(path) ? path : ApiConfig.getBaseUrlForPath(path, role) + path
  const search = new URLSearchParams()
  for (const [name, value] of Object.entries(query)) {
    if (value !== undefined) search.append(name, String(value ?? ''))
  }
  return search.size ? `${address}${address.includes('?') ? '&' : '?'}${search}` : address
}

function bodyOf(data: RequestOptions['data']): { type?: string; body?: string | FormData } {
  if (data instanceof FormData) return { body: data } // the browser sets the content type, with the form's boundary
  if (typeof data === 'string') return { type: 'text/plain', body: data }
  return { type: 'application/json', body: data && JSON.stringify(data) }
}

/** An answer that isn't JSON doesn't come from our servers, but from a gateway or the Wi-Fi of a hotel. */
function responseOf({ status, statusText, text }: HttpAnswer): TransportResponse {
  try {
    return { statusCode: status, statusMessage: statusText, data: text.trim() ? JSON.parse(text) : null }
  } catch {
    throw new TransportFailure('badResponse')
  }
}

/** Whether a cache could keep this answer. Most answers can't be kept, and then the code of the cache isn't even loaded. */
function mayBeKept({ headers }: HttpAnswer): boolean {
  const rules = headers['cache-control'] ?? ''
  if (rules.includes('no-store')) return false
  return rules.includes('max-age') || ['etag', 'last-modified', 'expires'].some((name) => name in headers)
}

/** The uuid of the person whom a call is about. Every such call has it in its query or its body. */
function personIn({ queryParameters, data }: RequestOptions): unknown {
  const fields = data instanceof FormData ? Object.fromEntries(data) : Object(data)
  return queryParameters?.uuid ?? fields.uuid ?? undefined
}

const hasEnded = (end?: AbortSignal) =>
  new Promise<false>((answer) => end?.addEventListener('abort', () => answer(false)))

/** Whatever a server may have acted on is never sent twice: it may be an order or a payment. */
const mayBeRepeated = ({ kind }: TransportFailure, method: string) =>
  kind === 'unknown' || (kind === 'timeout' && method === 'GET')

/** Carries every request of the app to its two API servers, and a few to outside addresses. */
export class ApiClient {
  readonly #account: ApiAccount
  readonly #packageInfo: typeof readPackageInfo
  #appHeaders: Promise<Record<string, string>> | null = null
  #cache: ResponseCache | null = null
  #cacheOwner = ''

  constructor(account: ApiAccount, packageInfo = readPackageInfo) {
    this.#account = account
    this.#packageInfo = packageInfo
  }

  /** Fails with a `TransportFailure`, also when the status lies outside 200 to 299. */
  async rawRequest(method: string, path: string, options: RequestOptions = {}): Promise<TransportResponse> {
    const end = method === 'GET' ? signalForReads() : undefined
    try {
      return await this.#send(method, path, options, end)
    } catch (failure) {
      QLogger.e(`❌ ${method} ${path.split('?')[0]} - ${failure}`)
      if (!(failure instanceof TransportFailure) || !mayBeRepeated(failure, method)) throw failure
      await new Promise((resolve) => setTimeout(resolve, PAUSE_MS))
      return this.#send(method, path, options, end).catch((again: TransportFailure) => {
        throw again.needsNoToast ? again : failure
      })
    }
  }

  async #send(method: string, path: string, options: RequestOptions, end?: AbortSignal): Promise<TransportResponse> {
    await this.#waitFor(personIn(options), method, end)
    const uuid = this.#account.uuid()
    const { request, token } = await this.#prepare(method, path, options).catch((error: unknown) => {
      QLogger.e(`❌ ${error}`)
      throw new TransportFailure('unknown')
    })
    const owner = `${uuid} ${token}`
    const cache = this.#cacheOf(owner)
    const kept = method === 'GET' ? cache?.find(request) : undefined
    if (kept && !kept.check) return responseOf(kept.answer)

    const answer = await exchange({ ...request, headers: { ...request.headers, ...kept?.check } }, end)
    if (kept && answer.status === 304) {
      cache?.renew(request, answer)
      return responseOf(kept.answer)
    }
    if (answer.status === 401 && request.headers.authorization) {
      await this.#signOut(token)
      // The server has changed nothing. Still, a change isn't sent again by itself: the person signs in and presses again.
      if (method !== 'GET') throw new TransportFailure('expired')
      await this.#waitFor(uuid, method, end)
      return this.#send(method, path, options, end)
    }
    if (answer.status < 200 || answer.status > 299) throw new TransportFailure('badResponse')
    const response = responseOf(answer)
    if (method === 'GET' && mayBeKept(answer)) void this.#keep(request, answer, owner)
    return response
  }

  /**
   * Lets a call about a person pass only while that person is signed in. If their session has expired, a read waits until
   * they have signed in again. All other calls about a person fail.
   */
  async #waitFor(person: unknown, method: string, end?: AbortSignal): Promise<void> {
    if (person === undefined || (person !== '' && person === this.#account.uuid())) return
    const isBack = method === 'GET' && await Promise.race([this.#account.waitForReturn(String(person)), hasEnded(end)])
    if (!isBack) throw new TransportFailure('expired')
  }

  async #prepare(method: string, path: string, { queryParameters = {}, data }: RequestOptions) {
    const appHeaders = await this.#app()
    const token = this.#account.token()
    const url = addressOf(path, queryParameters, this.#account.role())
    const { type, body } = bodyOf(data)
    const headers: Record<string, string> = { accept: 'application/json', ...appHeaders }
    if (type) headers['content-type'] = type
    if (token && ApiConfig.isApiServer(url)) headers.authorization = `Bearer ${token}`
    return { token, request: { method, url, headers, body } }
  }

  /** The headers in which every request names the app. They are read once, and again after a failure. */
  #app(): Promise<Record<string, string>> {
    this.#appHeaders ??= this.#packageInfo().then(
      ({ versionName, buildNumber }) => ({
        platform: 'android',
        version: versionName.replaceAll(/[^ -~]/g, ''), // a header can't hold other characters
        version_code: /^\d+$/.test(buildNumber) ? String(Number(buildNumber)) : '0',
      }),
      (error: unknown) => {
        this.#appHeaders = null
        throw error
      },
    )
    return this.#appHeaders
  }

  /** Ignores a late 401 to an earlier token: it says nothing about the person who is signed in now. */
  async #signOut(token: string): Promise<void> {
    if (token !== this.#account.token()) return
    try {
      await this.#account.unauthorized(token)
    } catch (error) {
      QLogger.e(`unauthorized failed: ${error}`)
    }
  }

  /** The cache of this person and token, if there is one. What was kept for another person is thrown away. */
  #cacheOf(owner: string): ResponseCache | null {
    if (owner !== this.#cacheOwner) this.#cache = null
    this.#cacheOwner = owner
    return this.#cache
  }

  async #keep(request: HttpRequest, answer: HttpAnswer, owner: string): Promise<void> {
    try {
      const { ResponseCache } = await import('./response_cache')
      if (owner !== this.#cacheOwner) return
      this.#cache ??= new ResponseCache()
      this.#cache.keep(request, answer)
    } catch (error) {
      QLogger.w(`response cache failed: ${error}`)
    }
  }
}
