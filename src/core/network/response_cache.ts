import CachePolicy from 'http-cache-semantics'
import { LRUCache } from 'lru-cache'

import type { HttpAnswer, HttpRequest } from './transport'

interface Kept {
  readonly policy: CachePolicy
  readonly answer: HttpAnswer
}

/** Answers to GET requests, kept in memory for as long as the servers allow. */
export class ResponseCache {
  readonly #kept = new LRUCache<string, Kept>({
    maxSize: 7_340_032,
    maxEntrySize: 512_000,
    sizeCalculation: ({ answer }) => new TextEncoder().encode(answer.text).length || 1,
    ttl: 7 * 24 * 60 * 60 * 1000,
    updateAgeOnGet: true,
  })

  /** The kept answer. If it is no longer fresh, `check` has the headers that ask the server whether it is still valid. */
  find(request: HttpRequest): { answer: HttpAnswer; check: Record<string, string> | null } | undefined {
    const kept = this.#kept.get(request.url)
    if (!kept) return undefined
    const { policy, answer } = kept
    if (policy.satisfiesWithoutRevalidation(request)) return { answer, check: null }
    const check: Record<string, string> = {}
    const { etag, 'last-modified': modified } = answer.headers
    if (etag) check['if-none-match'] = etag
    if (modified) check['if-modified-since'] = modified
    return { answer, check }
  }

  keep(request: HttpRequest, answer: HttpAnswer): void {
    // Only what the server says about freshness counts; nothing is guessed from the age of a document.
    const policy = new CachePolicy(request, answer, { shared: false, cacheHeuristic: 0 })
    if (policy.storable()) this.#kept.set(request.url, { policy, answer })
  }

  /** The server has confirmed that a kept answer is still valid. It counts as fresh again. */
  renew(request: HttpRequest, confirmation: HttpAnswer): void {
    const kept = this.#kept.get(request.url)
    if (!kept) return
    this.#kept.set(request.url, { ...kept, policy: kept.policy.revalidatedPolicy(request, confirmation).policy })
  }
}
