import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'

import { expect, it, vi } from 'vitest'

import { Navigator } from '@/core/navigation/navigator'
import { matcher } from '@/core/navigation/route'
import { isPage } from '@/core/navigation/stack'
import { currentAppOverlay } from '@/core/services/ui_helpers'
import { Scope } from '@/core/state/scope'
import { jpushServiceProvider, pushNotifierProvider } from '@/data/share/push/push_notifier'
import { pushRepositoryProvider } from '@/data/share/push/push_repository'
import { PushMessageType } from '@/domain/push_message_type'
import type { PushListener } from '@/platform/push'
import { effectOf } from '@/presentation/common/order/push_effects'
import * as slots from '@/presentation/common/order/push_message_providers'
import { routes } from '@/presentation/routes'
import { authProvider } from '@/session/auth_provider'
import { guestUser } from '@/session/user_entity'

import { pushListener, startPushBridge } from './push_bridge'
import { pushMessageRoutingMatrix, type PushMessageRouteInfo } from './push_message_routing'

const match = matcher(routes)

/** The app of a signed-in person, with these pages open above each other. */
function appWith(role: 'cr' | 'cg', ...locations: string[]) {
  const scope = new Scope()
  const auth = scope.read(authProvider.notifier)
  auth['update']({ user: { ...guestUser, uuid: '1', role } })
  const navigator = new Navigator((location) => {
    const found = match(location)!
    return { ...found, location, shell: routes[found.name].shell }
  }, '/splash')
  for (const location of locations) void navigator.push(location)
  const open = () => navigator.stack.filter(isPage).map(({ target }) => target.location)
  const filled = () => Object.entries(slots).filter(([, slot]) => scope.read(slot)).map(([name]) => name)
  return { scope, auth, navigator, open, filled, push: pushListener(scope, navigator) }
}

const within = (payload: object) => ({ 'cn.jpush.api.extras': JSON.stringify(payload) })
const accepted = { msg_type: 'cg_order_accept', order_id: 7 }
const detail = '/cr/order/detail?order_id=7'
const heard = ['crHomePushProvider', 'crOrderDetailPushProvider']

it.each<[string, (push: PushListener) => void, string[], string[]]>([
  ['a received notification fills its slot and opens nothing',
    (push) => push.notificationReceived(within(accepted)), heard, []],
  ['an opened one opens its order too',
    (push) => push.notificationOpened(within(accepted)), heard, [detail]],
  ['the extras may be the payload themselves',
    (push) => push.notificationOpened({ ...accepted, 'cn.jpush.api.extras': '' }),
    heard, [detail]],
  ['a custom message opens nothing',
    (push) => push.customMessageReceived({ content: JSON.stringify(accepted) }), heard, []],
  ['a custom message may use its other field',
    (push) => push.customMessageReceived({ message: JSON.stringify(accepted) }), heard, []],
  ['an empty custom message is none',
    (push) => push.customMessageReceived({ content: '', message: JSON.stringify(accepted) }), [], []],
  ['a notification of this phone opens its order',
    (push) => push.localNotificationOpened(JSON.stringify(accepted)), heard, [detail]],
  ['the end of an order reaches all pages of the caregiver',
    (push) => push.notificationOpened(within({ msg_type: 'cr_order_complete', order_id: 7 })),
    ['cgHomePushProvider', 'cgOrderDetailPushProvider', 'cgOrderProgressPushProvider'], ['/cg/order/7']],
  ['a kind without a page opens nothing',
    (push) => push.notificationOpened({ msg_type: 'cr_new_order_assigned', order_id: 7 }),
    ['generalPushMessageProvider'], []],
  ['an unknown kind opens nothing',
    (push) => push.notificationOpened({ order_id: 7 }), ['generalPushMessageProvider'], []],
  ['without an order there is nothing to open',
    (push) => push.notificationOpened({ msg_type: 'cg_order_accept' }), heard, []],
])('%s', (_, happen, filled, open) => {
  const app = appWith(open[0]?.startsWith('/cg/') ? 'cg' : 'cr')
  happen(app.push)
  expect([app.filled(), app.open()]).toEqual([filled, open])
})

it('drops what cannot be read, and logs nothing of it', () => {
  const logged = vi.spyOn(console, 'error').mockImplementation(() => {})
  const app = appWith('cr')
  app.push.notificationOpened(within({ ...accepted, order_id: '7', cr_name: '王芳' }))
  app.push.notificationOpened({ 'cn.jpush.api.extras': '王芳' })
  app.push.customMessageReceived({ content: '王芳' })
  app.push.localNotificationOpened('[5]')
  app.push.notificationOpened({ sender: 'someone else' })
  app.push.notificationOpened(null)
  expect([app.filled(), app.open()]).toEqual([[], []])
  expect(logged).toHaveBeenCalledTimes(4)
  expect(JSON.stringify(logged.mock.calls)).not.toMatch(/王芳|7/)
})

const arrived = { msg_type: 'cg_arrived_home', order_id: 7 }
const ended = { msg_type: 'cr_order_complete', order_id: 7 }
const paid = { msg_type: 'cr_payment_authorization_result', order_id: 7 }
const [seven, eight] = ['/cr/order/progress?order_id=7', '/cr/order/progress?order_id=8']
const [visit, other] = ['/cg/order/progress?order_id=7', '/cg/order/progress?order_id=8']

it.each<[string, object, string[], string[]]>([
  ['the page of the same order', arrived, ['/cr/home', seven], ['/cr/home', seven]],
  ['the page of another order', arrived, ['/cr/home', eight], ['/cr/home', eight, seven]],
  ['a page above that of the order', arrived, [seven, '/cr/my/wallet'], [seven, '/cr/my/wallet', seven]],
  ['a caregiver\'s page of another order', ended, ['/cg/home', '/cg/order/8'], ['/cg/home', '/cg/order/8']],
  ['another tab', paid, ['/cg/home'], ['/cg/order']],
  ['a page above a tab', paid, ['/cg/home', '/cg/order/8'], ['/cg/home', '/cg/order/8', visit]],
  ['another visit', paid, ['/cg/home', other], ['/cg/home', other, visit]],
  ['the visit itself, or what lies above it', paid, ['/cg/home', visit, '/cg/order/8'], ['/cg/home', visit, '/cg/order/8']],
])('a tap on a message leads from %s to where it belongs, and closes nothing', (_, payload, before, after) => {
  const { push, open } = appWith(before[0]!.startsWith('/cg/') ? 'cg' : 'cr', ...before)
  push.notificationOpened(within(payload))
  expect(open()).toEqual(after)
})

it.each([
  ['cr', paid, '请切换到照顾师账户查看'],
  ['cg', arrived, '请切换到用户账户查看'],
] as const)('leads nobody to the pages of the other role, and says where they are', (role, payload, words) => {
  const { push, open } = appWith(role, `/${role}/home`)
  push.notificationOpened(within(payload))
  expect([open(), currentAppOverlay().toast.text]).toEqual([[`/${role}/home`], words])
})

it.each([
  ['the same person', '1', ['/cr/home', seven]],
  ['somebody else', '2', ['/cr/home']],
])('a message tapped after the session has expired waits for its person: %s signs in', async (_, uuid, after) => {
  vi.useFakeTimers()
  const { push, open, auth } = appWith('cr', '/cr/home')
  const { user } = auth.state
  auth['update']({ user: guestUser, awaited: user })
  push.notificationOpened(within(arrived))
  expect(open()).toEqual(['/cr/home'])
  auth['update']({ user: { ...user, uuid }, awaited: null })
  await vi.runAllTimersAsync()
  expect(open()).toEqual(after)
  vi.useRealTimers()
})

it('no message shows on the phone from when a session has expired until its person is back, who is registered then', () => {
  const { scope, auth } = appWith('cr')
  const push = scope.read(jpushServiceProvider)
  vi.spyOn(push, 'init').mockResolvedValue()
  const receive = vi.spyOn(push, 'receive').mockReturnValue()
  const register = vi.spyOn(scope.read(pushNotifierProvider.notifier), 'registerDevice').mockResolvedValue()
  void startPushBridge(scope)
  const user = { ...auth.state.user, registerStatus: true }
  auth['update']({ user: guestUser, awaited: user })
  expect(register).not.toHaveBeenCalled()
  auth['update']({ user, awaited: null })
  expect(receive.mock.calls).toEqual([[false], [true]])
  expect(register).toHaveBeenCalledOnce()
})

it('no message shows on the phone when a session had expired before the bridge was there', async () => {
  const { scope, auth } = appWith('cr')
  const push = scope.read(jpushServiceProvider)
  vi.spyOn(push, 'init').mockResolvedValue()
  const receive = vi.spyOn(push, 'receive').mockReturnValue()
  auth['update']({ user: guestUser, awaited: auth.state.user })
  await startPushBridge(scope)
  expect(receive.mock.calls).toEqual([[false]])
})

it('no message shows on the phone when a session expires while the server registers the device', async () => {
  const { scope, auth } = appWith('cr')
  const push = scope.read(jpushServiceProvider)
  vi.spyOn(push, 'getRegistrationID').mockResolvedValue('device')
  const receive = vi.spyOn(push, 'receive').mockReturnValue()
  vi.spyOn(scope.read(pushRepositoryProvider), 'registerDevice')
    .mockImplementation(async () => auth['update']({ user: guestUser, awaited: auth.state.user }))
  await scope.read(pushNotifierProvider.notifier).registerDevice()
  expect(receive).not.toHaveBeenCalled()
})

it('the end of an order, and nothing else, reaches all its pages and opens its detail', () => {
  const reachesAll = ({ routeName, providers }: PushMessageRouteInfo) => routeName?.endsWith('_detail') && providers.length === 3
  const ends = PushMessageType.values.filter(({ code }) => effectOf({ msgType: code }) === 'end')
  expect(ends).toEqual(PushMessageType.values.filter(({ name }) => reachesAll(pushMessageRoutingMatrix[name])))
})

it.each(PushMessageType.values)('$name has a sender, and opens a page of who hears of it', ({ name, code, from, to }) => {
  const { routeName } = pushMessageRoutingMatrix[name]
  const isNews = ['arrival', 'reminder', 'news'].includes(effectOf({ msgType: code }))
  if (routeName) expect(routeName).toMatch(isNews ? `${to}_order_progress` : `${to}_`)
  if (from === 'platform') return
  const folder = `src/presentation/features/${to === 'cr' ? 'cg' : 'cr'}`
  const senders = readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .filter((path) => path.endsWith('.ts') && !path.endsWith('.test.ts'))
    .map((path) => readFileSync(join(folder, path), 'utf8'))
    .filter((text) => /\.(tell|sendNotification)\(/.test(text))
  // Code that only compares the type of a message, or names it in a comment, doesn't send it.
  const sent = new RegExp(`^(?!\\s*(//|/?\\*)).*(?<!(===|case) )PushMessageType\\.${name}\\b`, 'm')
  expect(senders.some((text) => sent.test(text))).toBe(true)
})

it('who has signed out gets none, and the phone shows none', () => {
  const { push, open, filled, auth, scope } = appWith('cr', '/cr/home')
  const service = scope.read(jpushServiceProvider)
  vi.spyOn(service, 'init').mockResolvedValue()
  const receive = vi.spyOn(service, 'receive').mockReturnValue()
  void startPushBridge(scope)
  auth['update']({ user: guestUser })
  push.notificationOpened(within(arrived))
  expect([open(), filled(), receive.mock.calls]).toEqual([['/cr/home'], [], [[false]]])
})

it('an enlarged picture does not hide whose page it lies on', () => {
  const { push, open, navigator } = appWith('cr', seven)
  void navigator.pushView(() => null)
  push.notificationOpened(within(arrived))
  expect(open()).toEqual([seven, ''])
})

it('a page hears every message that differs from the last one, and none from before it was there', () => {
  const { push, scope } = appWith('cr')
  const asked = (url: string) => ({ msg_type: 'cg_payment_authorization_request', receipt_list: [{ url }] })
  const heard: unknown[] = []
  push.notificationReceived(asked('a'))
  scope.listen(slots.crOrderProgressPushProvider, (message) => heard.push(message?.receiptList))
  for (const url of ['a', 'b', 'b', 'a']) push.notificationReceived(asked(url))
  expect(heard).toEqual([[{ name: null, url: 'b' }], [{ name: null, url: 'a' }]])
})
