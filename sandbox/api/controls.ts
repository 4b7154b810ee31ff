import { type Call, type Endpoint, Refusal } from '../endpoint'
import { newSpace } from '../scene/new_space'
import type { Rule, Store } from '../space'
import { arrange, type WantedVisit } from '../world/arrange'

type Json = Record<string, unknown>
const isObject = (value: unknown): value is Json => typeof value === 'object' && value !== null && !Array.isArray(value)

/** A JSON merge patch: objects are merged, `null` removes a key, anything else replaces what was there. */
function patched(old: unknown, patch: unknown): unknown {
  if (!isObject(patch)) return patch
  const merged = new Map(Object.entries(isObject(old) ? old : {}))
  for (const [key, value] of Object.entries(patch)) {
    if (value === null) merged.delete(key)
    else merged.set(key, patched(merged.get(key), value))
  }
  return Object.fromEntries(merged)
}

/** For tests and curious developers; each acts on the caller's own space. */
export const controls: Endpoint[] = [
  {
    method: 'POST', path: '/sandbox/reset', servers: ['web'], bare: true,
    answer({ space }) {
      Object.assign(space, newSpace())
    },
  },
  { method: 'GET', path: '/sandbox/state', servers: ['web'], bare: true, answer: ({ store }) => store },
  {
    method: 'POST', path: '/sandbox/state', servers: ['web'], bare: true,
    answer({ space, store, body }) {
      const fits = isObject(body) && Object.entries(body).every(([key, value]) => key in store && value !== null)
      if (!fits) throw new Refusal(`Send a part of the store, which has ${Object.keys(store).join(', ')}`, 400)
      space.store = patched(store, body) as Store
      return space.store
    },
  },
  {
    method: 'POST', path: '/sandbox/visit', servers: ['web'], bare: true,
    answer: ({ store, body }: Call<WantedVisit>) => ({ order_id: arrange(store, body) }),
  },
  { method: 'GET', path: '/sandbox/requests', servers: ['web'], bare: true, answer: ({ space }) => space.requests },
  {
    method: 'POST', path: '/sandbox/next', servers: ['web'], bare: true,
    answer({ space, body }: Call<Rule>) {
      if (!body.path) throw new Refusal('Which path?', 400)
      space.rules.push(body)
    },
  },
]
