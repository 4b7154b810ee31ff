import { createHash } from 'node:crypto'
import { setTimeout } from 'node:timers/promises'

import { parse } from 'regexparam'

import { type Endpoint, Refusal } from './endpoint'
import type { Account } from './scene/accounts'
import type { Asked, Rule, Space } from './space'

type Fields = Record<string, unknown>

const KEPT_REQUESTS = 500
const JSON_TYPE = { 'content-type': 'application/json' }
const secret = /^(authorization|cookie|code)$|password|verification_code/

const fieldsOf = (body: unknown): Fields => body instanceof FormData ? Object.fromEntries(body) : Object(body)

/** Carries out a call, or refuses it. `null` means that the connection has to break without an answer. */
export async function reply(
  asked: Asked, space: Space, endpoint: Endpoint | undefined, params: Record<string, string>,
): Promise<Response | null> {
  if (asked.path.startsWith('/sandbox/')) return answerTo(asked, space, endpoint, params, {})
  const rule = takeRule(space.rules, asked)
  const [there, back] = ways(asked, space.requests)
  const answer = await answerTo(asked, space, endpoint, params, { delay: there, ...rule })
  if (back) await setTimeout(back)
  return rule.lose ? null : answer
}

const slowest = Number(process.env.LINE ?? 0)

/** How many ms a call takes to the server and back. They are the same in every run with the same `LINE`. */
function ways({ method, path }: Asked, earlier: Asked[]): number[] {
  const nth = earlier.filter((call) => call.method === method && call.path === path).length
  const dice = createHash('md5').update([slowest, method, path, nth].join()).digest()
  return [0, 1].map((way) => slowest / 2 * dice[way]! / 255)
}

async function answerTo(
  asked: Asked, space: Space, endpoint: Endpoint | undefined, params: Record<string, string>, rule: Partial<Rule>,
): Promise<Response | null> {
  const { server, method, path, query, headers, body } = asked
  const json = (value: unknown, status = 200) =>
    new Response(JSON.stringify(value, withOrigin(`http://${headers.host}`)), { status, headers: JSON_TYPE })
  try {
    if (!path.startsWith('/sandbox/')) {
      space.requests = [...space.requests, withoutSecrets(asked)].slice(-KEPT_REQUESTS)
      const { delay, drop, refuse, status } = rule
      if (delay) await setTimeout(delay)
      if (drop) return null
      if (refuse || status) throw new Refusal(refuse ?? `Status ${status}, as ordered`, status)
    }
    if (!endpoint) throw new Refusal(`${server} has no ${method} ${path}`, 404)

    const { store } = space
    const caller = callerOf(Object.values(store.accounts), asked, params)
    const answer = await endpoint.answer({
      space, store, params, query, headers, body,
      get me() {
        if (!caller) throw new Refusal('请先登录')
        return caller
      },
    })
    if (answer instanceof Response) return answer
    if (endpoint.bare) return json(answer)
    return json({ code: 200, message: endpoint.message ?? '操作成功', success: true, data: answer })
  } catch (error) {
    if (!(error instanceof Refusal)) console.error(error)
    const { message, status, data } = error instanceof Refusal ? error : new Refusal('服务器繁忙，请稍后再试', 500)
    return json({ code: status === 200 ? 400 : status, message, error: message, success: false, data }, status)
  }
}

/** The store has our own files by their paths. The app needs full addresses, at the host that it called. */
const withOrigin = (origin: string) => (_: string, value: unknown) =>
  typeof value === 'string' && /^\/(pictures|pages|films)\//.test(value) ? origin + value : value

/** Of a form, the fields are kept; of a file, only its type and size. */
function withoutSecrets(asked: Asked): Asked {
  return JSON.parse(JSON.stringify({ ...asked, body: fieldsOf(asked.body) }, (key, value) => {
    if (secret.test(key)) return '***'
    return value instanceof File ? `${value.type}, ${value.size} bytes` : value
  }))
}

function takeRule(rules: Rule[], { method, path }: Asked): Partial<Rule> {
  const rule = rules.find((rule) => (rule.method ?? method) === method && parse(rule.path).pattern.test(path))
  if (!rule) return {}
  rule.times = (rule.times ?? 1) - 1
  if (rule.times <= 0) rules.splice(rules.indexOf(rule), 1)
  return rule
}

/**
 * A person who has just signed up has a uuid and no token yet. A token must be valid, and every uuid sent with it must
 * be that of its owner. A body that is plain text is a uuid.
 */
function callerOf(accounts: Account[], { headers, query, body }: Asked, params: Fields): Account | undefined {
  const uuids = [query, params, typeof body === 'string' ? { uuid: body } : fieldsOf(body)].flatMap(({ uuid }) => uuid || [])
  const token = headers.authorization?.replace('Bearer ', '')
  if (!token) return accounts.find(({ uuid }) => uuid === uuids[0])
  const owner = accounts.find((account) => account.token === token)
  if (!owner) throw new Refusal('登录已过期，请重新登录', 401)
  if (uuids.some((uuid) => uuid !== owner.uuid)) throw new Refusal('账号信息不一致，请重新登录')
  return owner
}
