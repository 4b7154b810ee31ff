import { QLogger } from '@/core/services/q_logger'

import { TransportFailure } from './app_exception'

const TIME_LIMIT_MS = 30_000

export interface HttpRequest {
  readonly method: string
  readonly url: string
  readonly headers: Record<string, string>
  readonly body?: string | FormData
}

export interface HttpAnswer {
  readonly status: number
  readonly statusText: string
  readonly headers: Record<string, string>
  readonly text: string
}

/** Whether the browser can send a stream. Chromium before 105 sends the text "[object ReadableStream]" instead. */
function sendsStreams(): boolean {
  const init = Object.assign({ method: 'POST', body: new ReadableStream() }, { duplex: 'half' })
  return !new Request('data:,', init).headers.has('content-type')
}

/**
 * When a kept connection closes before the answer, the browser sends the request again by itself, even a payment. A
 * stream is sent only once, but that needs HTTP/2. Redirects fail: one could carry a password to another host.
 */
function sentOnce({ body = '', headers, ...request }: Omit<HttpRequest, 'url'>): RequestInit {
  const init: RequestInit = { ...request, headers, body, redirect: 'error' }
  if (import.meta.env.VITE_API_HTTP2 !== 'true' || !sendsStreams()) return init
  const streamed = new Response(body)
  const type = headers['content-type'] ?? streamed.headers.get('content-type')! // a form's type, with its boundary
  return Object.assign(init, { headers: { ...headers, 'content-type': type }, body: streamed.body, duplex: 'half' })
}

/**
 * Sends a request once, and gives it up when `end` is aborted. Every answer is returned, whatever its status. Without an
 * answer it throws a `TransportFailure`.
 */
export async function exchange({ url, ...request }: HttpRequest, end?: AbortSignal): Promise<HttpAnswer> {
  // The query may hold an address or a phone number, the bodies anything: neither is ever logged.
  const place = `${request.method} ${url.split('?')[0]}`
  if (request.body) QLogger.d(`📦 Request ${place}`)
  const late = new AbortController()
  const signal = end ? AbortSignal.any([end, late.signal]) : late.signal
  const endAfter = (limit: number) => setTimeout(() => late.abort(), limit)
  // A form may carry photos, which take their time before the server can begin to answer.
  let timer = endAfter(request.body instanceof FormData ? 2 * TIME_LIMIT_MS : TIME_LIMIT_MS)
  try {
    // Answers hold personal data, so the browser must not keep them on the disk.
    const init = request.method === 'GET' ? request : sentOnce(request)
    const response = await fetch(url, { ...init, cache: 'no-store', signal })
    clearTimeout(timer)
    timer = endAfter(TIME_LIMIT_MS)
    const { status, statusText, headers } = response
    const text = await response.text()
    QLogger.d(`📥 Response ${place} ${status}`)
    return { status, statusText, headers: Object.fromEntries(headers), text }
  } catch {
    throw new TransportFailure(end?.aborted ? 'cancelled' : late.signal.aborted ? 'timeout' : 'connectionError')
  } finally {
    clearTimeout(timer)
  }
}
