import { readFileSync } from 'node:fs'

import type { Page } from '@playwright/test'

import { careReceiver } from '../sandbox/scene/accounts'
import { routes } from '../src/presentation/routes'
import { expect, expectPage, giveAccount, givePhoto, type Platform, test } from './app'
import { check, press, tap } from './hand'

type Answers = Record<string, (argument: never) => unknown>

/** The script that connects the page to the Android app around it, as that app's developers copy it. */
const [, glue = ''] = /```js\n(.*?)```/s.exec(readFileSync('docs/host.md', 'utf8')) ?? []

/**
 * Plays the Android app around the page, from the next start on. It notes every call, and fails those that `answers`
 * doesn't have. If `channels` are given, it tells the page that it serves only these.
 */
async function surround(page: Page, answers: Answers, channels?: string[]) {
  const asked: [call: string, argument: unknown][] = []
  const waiting: ((answer: unknown) => void)[] = []
  const session = await page.context().newCDPSession(page)
  // To the browser, this doesn't count as a tap, as `page.evaluate` does.
  const send = (message: object) =>
    session.send('Runtime.evaluate', { expression: `hostPort.onmessage(${JSON.stringify({ data: JSON.stringify(message) })})` })
  await page.exposeFunction('postToHost', (text: string) => {
    const { id, channel, method, argument, answer } = JSON.parse(text)
    if (!channel) return void waiting[id]?.(answer)
    const call = `${channel} ${method}`
    asked.push([call, argument])
    const respond = async () => (answers[call] ? { id, answer: await answers[call](argument as never) } : { id, error: 'no such call' })
    void respond().then(send).catch(() => {}) // the test may have ended meanwhile
  })
  const list = channels ? `nativeHost.channels = ${JSON.stringify(channels)}` : ''
  await page.addInitScript(`hostPort = { postMessage: (text) => void postToHost(text) }\n${glue}\n${list}`)
  /** Calls the app, and gives its answer. */
  const tell = (channel: string, method: string, argument?: unknown) => new Promise((resolve) => {
    void send({ id: waiting.push(resolve) - 1, channel, method, argument })
  })
  return { asked, tell }
}

const messageAbout = (orderId: string) =>
  ({ 'cn.jpush.api.extras': JSON.stringify({ msg_type: 'cg_order_accept', order_id: Number(orderId) }) })

/** An order of the care receiver that waits to be paid. */
async function unpaid(platform: Platform): Promise<string> {
  const orderId = String(await platform.visit({ service_type: 3 }))
  await platform.change({ orders: { [orderId]: { status: 6, payment: null, cg: null } } })
  return orderId
}

test('in the Android app, the phone does what no page can', async ({ context, phone, platform, request }) => {
  const orderId = await unpaid(platform)
  const page = await context.newPage()
  const front = page.locator('[data-place=top]')
  const yes = () => true
  const host = await surround(page, {
    'com.quvo.app/privacy setAgreePrivacy': () => null,
    'com.quvo.app/package read': () => ({ appName: '晴禾康居', packageName: 'com.quvo.app', versionName: '2.3.4', buildNumber: '56' }),
    'com.quvo.app/system_bars setColour': () => null,
    'com.quvo.app/permissions status': () => 'granted',
    'com.quvo.app/push setup': () => null,
    'com.quvo.app/push getRegistrationID': () => 'this phone',
    'com.quvo.app/push receive': () => null,
    'com.quvo.app/wechat register': yes,
    'com.quvo.app/wechat isInstalled': yes,
    'com.quvo.app/wechat sendAuth': ({ state }: { state: string }) => {
      void host.tell('com.quvo.app/wechat', 'responded', { kind: 'auth', errCode: 0, code: 'wechat-cr', state })
      return true
    },
    'com.quvo.app/alipay isInstalled': yes,
    'com.quvo.app/alipay pay': async (order: string) => {
      const trade = new URLSearchParams(order).get('out_trade_no')
      await request.post(`/sandbox/trades/${trade}/pay?space=${platform.space}`)
      return { resultStatus: '9000' }
    },
    'com.quvo.app/links openAnywhere': yes,
  })

  await page.goto(`/?space=${platform.space}`)
  await press(front, '同意')
  await expectPage(front, 'guest_home')
  await expect.poll(() => host.asked.map(([call]) => call).filter((call) => !/bars|package/.test(call))).toEqual([
    'com.quvo.app/privacy setAgreePrivacy', 'com.quvo.app/wechat register', 'com.quvo.app/notifications initialize',
    'com.quvo.app/push setup',
  ])

  await press(front, '登录')
  await press(front, '我是用户')
  await check(front.getByRole('checkbox'))
  await press(front, '微信')
  await expectPage(front, 'cr_home')
  await expect.poll(async () => (await platform.state()).devices)
    .toEqual({ 'this phone': { uuid: careReceiver.uuid, role: 'cr' } })
  expect((await platform.asked()).at(-1)?.headers).toMatchObject({ version: '2.3.4', version_code: '56' })

  await host.tell('com.quvo.app/push', 'notificationReceived', messageAbout(orderId))
  await expectPage(front, 'cr_home')
  await host.tell('com.quvo.app/push', 'notificationOpened', messageAbout(orderId))
  await press(front, '立即支付')
  await check(front.getByRole('radio', { name: '支付宝' }))
  await press(front, '确定')
  await expect(front.getByText('等待照护师接单中')).toBeVisible()
  expect((await platform.state()).orders[orderId]?.status).toBe(1)

  expect(await host.tell('com.quvo.app/back', 'pressed')).toBe(true)
  await expectPage(front, 'cr_home')
  expect(await host.tell('com.quvo.app/back', 'pressed'), 'now the app is left').toBe(false)

  await press(front, '紧急呼叫')
  await press(front, '立即呼叫120')
  await expect.poll(() => host.asked.at(-1)).toEqual(['com.quvo.app/links openAnywhere', 'tel:120'])
  await page.waitForTimeout(1500) // the link would have appeared by now
  await expect(page.getByRole('link', { name: '拨打120' })).toHaveCount(0)
  await page.evaluate(() => Object.defineProperty(document, 'visibilityState', { value: 'hidden' }))
  await press(front, '紧急呼叫')
  await press(front, '立即呼叫120')
  await expect(page.getByRole('link', { name: '拨打120' }), 'behind another app, nobody sees a dialler').toBeVisible()

  const caregiver = await phone('cg')
  const market = caregiver.page()
  const position = { latitude: 32.067, longitude: 118.77 }
  const maps = await surround(market, {
    'com.quvo.app/permissions status': () => 'granted',
    'com.quvo.map/service getCurrentLocationBySdk': () => position,
    'com.quvo.map/view create': () => null,
    'com.quvo.map/view place': () => null,
    ...Object.fromEntries(['clearMarkers', 'clearPolylines', 'addMarker', 'fitBounds', 'setCenter', 'drawPolyline']
      .map((command) => [`com.quvo.map/view_1 ${command}`, () => null])),
  })
  await market.goto(routes.cg_order.at())
  await expect.poll(() => maps.asked).toContainEqual(
    ['com.quvo.map/view_1 addMarker', expect.objectContaining({ lat: 32.067, lng: 118.77, title: '我的位置' })],
  )
  const [, second] = maps.asked.filter(([call]) => call.startsWith('com.quvo.map/view'))
  expect(second?.[0], 'a map without a size could not show all places').toBe('com.quvo.map/view place')
  // The tabs, the button and the panel lie over the map. A dialog hides all of the map.
  const place = () => maps.asked.findLast(([call]) => call.endsWith(' place'))?.[1]
  await expect.poll(place).toMatchObject({ left: 0, width: 390, seen: { width: 390 }, above: [{ top: 12 }, {}, {}] })
  await press(caregiver, '接单设置')
  await expect.poll(place).toMatchObject({ seen: null, above: [] })
  expect(await maps.tell('com.quvo.app/back', 'pressed')).toBe(true)
  await expect.poll(place).toMatchObject({ seen: { width: 390 } })
  await press(caregiver, '首页')
  await expect.poll(place).toMatchObject({ seen: null, above: [] })
  await press(caregiver, '接单')
  await expect.poll(place).toMatchObject({ seen: { width: 390 } })
})

test('a host that fails keeps nobody from help, and the app from nothing else', async ({ context, phone, platform }) => {
  const orderId = await unpaid(platform)
  const page = await context.newPage()
  const front = page.locator('[data-place=top]')
  const host = await surround(page, {})
  await page.goto(`/?space=${platform.space}`)
  await press(front, '同意')
  await press(front, '登录')
  await press(front, '我是用户')
  await check(front.getByRole('checkbox'))
  await press(front, '微信')
  await expect(page.getByText('请安装微信')).toBeVisible()
  await press(front, '返回')
  await giveAccount(front, 'cr')
  await expectPage(front, 'cr_home')

  await press(front, '紧急呼叫')
  await press(front, '立即呼叫120')
  await expect(page.getByRole('link', { name: '拨打120' })).toHaveAttribute('href', 'tel:120')
  await press(page.getByRole('region', { name: '紧急呼叫' }), '关闭')

  await host.tell('com.quvo.app/push', 'notificationOpened', messageAbout(orderId))
  await press(front, '立即支付')
  await check(front.getByRole('radio', { name: '支付宝' }))
  await press(front, '确定')
  await expect(page.getByText('未安装支付宝')).toBeVisible()
  expect(await host.tell('com.quvo.app/back', 'pressed')).toBe(true)
  await expectPage(front, 'cr_home')

  const caregiver = await phone('cg')
  await surround(caregiver.page(), {})
  await caregiver.page().goto(routes.cg_order.at())
  await press(caregiver, '去设置')
  await expect(caregiver.page().getByText('无法打开系统设置')).toBeVisible()
  await expect(caregiver.getByText('地图加载失败')).toBeVisible()
})

test('a host that serves little is asked what back means, and opens the camera however long people think', async ({ phone }) => {
  const front = await phone('cr')
  await expectPage(front, 'cr_home')
  const page = front.page()
  let isAllowed = false
  const host = await surround(page, {
    'com.quvo.app/permissions status': () => (isAllowed ? 'granted' : 'notAsked'),
    'com.quvo.app/permissions request': async () => {
      await page.waitForTimeout(6000) // the browser forgets a tap after 5 s
      isAllowed = true
      return 'granted'
    },
  }, ['com.quvo.app/permissions'])
  const pressBack = () => host.tell('com.quvo.app/back', 'pressed')

  await page.goto(routes.guest_agreements.at())
  await press(front, '个人信息处理规则')
  await tap(page.frameLocator('iframe').getByRole('link').first())
  expect(await pressBack()).toBe(true)
  await expect(front.getByRole('button', { name: '会员服务使用条款' })).toBeVisible()
  expect(await pressBack(), 'now the app is left').toBe(false)

  await page.goto(routes.cr_profile_avatar.at())
  await press(front, '更换头像')
  await press(front, '拍照')
  await press(front, '允许')
  await page.waitForTimeout(7000) // the test doesn't look at the page: to the browser, that would count as a tap
  await givePhoto(front, '打开相机')
  await expect(front.getByRole('button', { name: '确定' })).toBeEnabled()
})
