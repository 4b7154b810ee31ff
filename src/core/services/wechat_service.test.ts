import { beforeEach, expect, it, vi } from 'vitest'

import type { Availability } from '@/platform/availability'
import type { WeChat, WeChatResponse } from '@/platform/wechat'

import { WeChatService } from './wechat_service'

/** A WeChat app whose answers the test gives. */
function phone({ availability = 'installed' as Availability, sent = true } = {}) {
  const listeners = new Set<(response: WeChatResponse) => void>()
  const states: string[] = []
  const wechat: Pick<WeChat, 'availability' | 'sendAuth' | 'listen'> = {
    availability: async () => availability,
    sendAuth: async ({ state }) => {
      states.push(state)
      return sent
    },
    listen: (listener) => {
      listeners.add(listener)
      return () => void listeners.delete(listener)
    },
  }
  const service = new WeChatService(wechat as WeChat)
  const heard = vi.fn()
  const login = () => service.login(({ code }) => heard(`code ${code}`), heard)
  const answer = (response: Partial<WeChatResponse>) =>
    listeners.forEach((listen) => listen({ kind: 'auth', errCode: 0, state: states.at(-1), ...response }))
  return { login, answer, heard, listeners }
}

beforeEach(() => void vi.useFakeTimers())

it.each<[string, Partial<WeChatResponse>, string]>([
  ['agreed', { code: 'c1' }, 'code c1'],
  ['cancelled', { errCode: -2, errStr: 'cancel' }, '用户取消登录'],
  ['refused', { errCode: -4 }, '用户拒绝授权'],
  ['another error with a text', { errCode: -5, errStr: '版本过低' }, '版本过低'],
  ['no error code at all', { errCode: undefined, code: 'c1' }, '登录失败'],
  ['agreed without a code', { code: '' }, '授权失败：未获取到 code'],
  ['an answer to somebody else\'s request', { code: 'c1', state: 'wechat_sdk_1' }, '登录失败'],
])('tells how it ended: %s', async (_, response, message) => {
  const { login, answer, heard, listeners } = phone()
  await login()
  answer({ kind: 'share' })
  expect(heard).not.toHaveBeenCalled()
  answer(response)
  answer(response)
  expect(heard).toHaveBeenCalledExactlyOnceWith(message)
  expect(listeners.size).toBe(0)
})

it.each([
  [{ availability: 'missing' as const }, '请安装微信'],
  [{ availability: 'appOnly' as const }, '微信登录只能在安卓应用中使用'],
  [{ sent: false }, '打开微信失败'],
])('does not wait for an answer that can\'t come: %o', async (device, message) => {
  const { login, heard, listeners } = phone(device)
  await login()
  expect(heard).toHaveBeenCalledExactlyOnceWith(message)
  expect(listeners.size).toBe(0)
})

it('forgets an attempt when the next one starts', async () => {
  const { login, answer, heard } = phone()
  await login()
  vi.advanceTimersByTime(1)
  await login()
  answer({ code: 'c2' })
  expect(heard).toHaveBeenCalledExactlyOnceWith('code c2')
})
