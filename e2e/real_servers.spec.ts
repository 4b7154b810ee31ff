import { execFile } from 'node:child_process'
import { mkdtemp, readdir, readFile, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { extname, join } from 'node:path'
import { promisify } from 'node:util'

import type { Browser, Page } from '@playwright/test'

import { careReceiver } from '../sandbox/scene/accounts'
import { routes } from '../src/presentation/routes'
import { chooseRegion, expect, expectPage, fillIn, giveAccount, type Platform, test } from './app'
import { check, press, tap } from './hand'

const APP = 'https://app.test'

let folder = ''

test.beforeAll(async () => {
  test.setTimeout(300_000)
  folder = await mkdtemp(join(tmpdir(), 'app-'))
  const env = {
    ...process.env, VITE_CG_BASE_URL: 'https://cg.test', VITE_CR_BASE_URL: 'https://cr.test', VITE_GEOCODER_URL: 'https://map.test',
  }
  await promisify(execFile)('npx', ['vite', 'build', '--outDir', folder, '--emptyOutDir', '--logLevel', 'error'], { env })
})
test.afterAll(async ({ browser }) => {
  // The open pages may still ask for files, or wait for an answer.
  for (const context of browser.contexts()) await context.unrouteAll({ behavior: 'ignoreErrors' })
  await rm(folder, { recursive: true })
})

/** Opens the app in a browser, from a server of its own. The local platform stands in for the two API servers. */
async function openApp(browser: Browser, { space }: Platform, own = ''): Promise<Page> {
  const here = { latitude: 32.069, longitude: 118.765 }
  const context = await browser.newContext({ geolocation: here, permissions: ['geolocation'] })
  await context.route(`${APP}/**`, (route) => {
    const { pathname } = new URL(route.request().url())
    return route.fulfill({ path: join(folder, extname(pathname) ? pathname : 'index.html') })
  })
  await context.route(/^https:\/\/c[gr]\.test/, async (route) => {
    const { hostname, pathname, searchParams } = new URL(route.request().url())
    searchParams.set('space', space)
    const response = await route.fetch({ url: `${own}/platform/${hostname.slice(0, 2)}${pathname}?${searchParams}` })
    await route.fulfill({ response, headers: { ...response.headers(), 'access-control-allow-origin': '*' } })
  })
  // The geocoder lets nobody read its answer but its own pages. Everybody may load it as a script.
  await context.route('https://map.test/**', async (route) => {
    const { pathname, searchParams } = new URL(route.request().url())
    const answer = await (await route.fetch({ url: `${own}/platform/geocoder${pathname}?${searchParams}` })).text()
    const script = searchParams.get('callback')
    await route.fulfill({
      headers: { 'access-control-allow-origin': 'https://map.test' },
      contentType: script ? 'text/javascript' : 'application/json',
      body: script ? `${script}(${answer})` : answer,
    })
  })
  const page = await context.newPage()
  await page.goto(APP)
  return page
}

test('built for real servers, a browser is a browser: nothing is played', async ({ browser, platform, baseURL }) => {
  for (const entry of await readdir(folder, { recursive: true, withFileTypes: true })) {
    if (entry.isFile()) expect(await readFile(join(entry.parentPath, entry.name), 'utf8'), entry.name).not.toContain('/sandbox/')
  }
  const { orders } = await platform.state()
  const [orderId = ''] = Object.entries(orders).find(([, { cr }]) => cr !== careReceiver.uuid)!
  await platform.change({ orders: { [orderId]: { cr: careReceiver.uuid, status: 6, payment: null } } })

  const page = await openApp(browser, platform, baseURL)
  const front = page.locator('[data-place=top]')
  await press(front, '同意')
  await press(front, '登录')
  await press(front, '我是用户')
  await check(front.getByRole('checkbox'))
  await press(front, '微信')
  await expect(page.getByText('微信登录只能在安卓应用中使用')).toBeVisible()
  await press(front, '返回')
  await giveAccount(front, 'cr')
  await expectPage(front, 'cr_home')

  const followed: string[] = []
  const session = await page.context().newCDPSession(page)
  session.on('Page.frameRequestedNavigation', ({ url }) => followed.push(url))
  await session.send('Page.enable')
  await press(front, '紧急呼叫')
  await press(front, '立即呼叫120')
  await expect.poll(() => followed).toEqual(['tel:120'])
  const number = page.getByRole('link', { name: '拨打120' })
  await tap(number)
  await expect.poll(() => followed).toEqual(['tel:120', 'tel:120'])
  await press(front, '消息通知')
  await expect(front.getByText('新消息提醒只能在安卓应用中使用')).toBeVisible()
  await expect(number, 'it stays until somebody closes it').toBeVisible()
  await press(page.getByRole('region', { name: '紧急呼叫' }), '关闭')
  await expect(number).toHaveCount(0)

  await page.goto(APP + routes.cr_order_detail.at({ orderId }))
  await press(front, '立即支付')
  await check(front.getByRole('radio', { name: '支付宝' }))
  await press(front, '确定')
  await expect(page.getByText('支付宝付款只能在安卓应用中使用')).toBeVisible()

  await page.goto(APP + routes.cr_profile_address.at())
  await chooseRegion(front, '北京市', '朝阳区')
  await fillIn(front, { 详细地址: '建国路93号' })
  await page.route('https://map.test/**', (route) => route.abort(), { times: 1 })
  await press(front, '确定')
  await expect(page.getByText('网络连接超时，请检查网络后重试')).toBeVisible()
  await press(front, '确定')
  const addressOf = async () => (await platform.state()).crProfiles[careReceiver.uuid]
  await expect.poll(addressOf).toMatchObject({ address_detail: '建国路93号', latitude: expect.closeTo(39.9, 1) })

  // Like many pages, this one stays empty where it can't store anything.
  const body = '<p></p><script>localStorage.seen = 1; document.querySelector("p").append("欢迎")</script>'
  await page.route('https://cr.test/terms', (route) => route.fulfill({ contentType: 'text/html; charset=utf-8', body }))
  await page.goto(APP + routes.webview.at({ url: 'https://cr.test/terms' }))
  await expect(page.frameLocator('iframe').getByText('欢迎')).toBeVisible()

  const market = await openApp(browser, platform, baseURL)
  const caregiver = market.locator('[data-place=top]')
  await press(caregiver, '同意')
  await press(caregiver, '登录')
  await giveAccount(caregiver, 'cg')
  await press(caregiver, '接单')
  const asked = async () => (await platform.asked()).find(({ query }) => query.lat)?.query
  await expect.poll(asked).toMatchObject({ lat: expect.stringMatching(/^32\.06695/), lon: expect.stringMatching(/^118\.77022/) })
})
