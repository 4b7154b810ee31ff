import { randomUUID } from 'node:crypto'

import {
  type APIRequestContext, type Browser, type BrowserContext, expect, type Locator, type Page, selectors, test as base,
} from '@playwright/test'

import { type Account, caregiver, careReceiver } from '../sandbox/scene/accounts'
import type { Asked, Rule, Store } from '../sandbox/space'
import type { WantedVisit } from '../sandbox/world/arrange'
import { routes } from '../src/presentation/routes'
import { check, tap } from './hand'

// Playwright calls `checkVisibility` on every element, but browsers before 2022 lack it. Playwright's scripts run apart
// from those of the page: only a selector engine can add something there.
await selectors.register('older_browsers', () => {
  Element.prototype.checkVisibility ??= function checkVisibility() {
    for (let above = this.parentElement; above; above = above.parentElement) {
      if (getComputedStyle(above).contentVisibility === 'hidden') return false
    }
    return true
  }
}, { contentScript: true })

/** What the servers hold for one test, and what they were asked. */
export class Platform {
  readonly space = randomUUID()
  readonly #request: APIRequestContext

  constructor(request: APIRequestContext) {
    this.#request = request
  }

  state = (): Promise<Store> => this.#call('GET', 'state')

  /** Merges this part into the store: `null` removes a key. */
  change = (part: object): Promise<Store> => this.#call('POST', 'state', part)

  /** What the next matching call meets instead of its usual answer. */
  next = (rule: Rule): Promise<void> => this.#call('POST', 'next', rule)

  /** Sends this to the phones on which the person's home page has been open. */
  push = (uuid: string, message: object): Promise<void> => this.#call('POST', 'push', { uuid, message })

  /** Makes an order of the first care receiver with the first caregiver, as far along as wanted. Returns its id. */
  visit = async (wanted: WantedVisit): Promise<number> => (await this.#call('POST', 'visit', wanted)).order_id

  /** What the platform's office does next about an order. */
  settle = (orderId: number): Promise<void> => this.#call('POST', 'settle', { order_id: orderId })

  /** Every call whose path ends like this, the oldest first. */
  async asked(path = ''): Promise<Asked[]> {
    const requests: Asked[] = await this.#call('GET', 'requests')
    return requests.filter((request) => request.path.endsWith(path))
  }

  /** Signs this person in, and returns what the app keeps about them on the phone. */
  async signIn(role: 'cr' | 'cg', { phone }: Account): Promise<string> {
    const path = `/platform/${role}/api/v1/login/password?space=${this.space}`
    const answer = await this.#request.post(path, { data: { phone, password: 'Care1234', role } })
    const { uuid, access_token, register_type, onboarding_status, register_status } = (await answer.json()).data
    return JSON.stringify({
      uuid, accessToken: access_token, phoneNumber: phone, registerType: register_type,
      onboardingStatus: onboarding_status, registerStatus: register_status, role,
    })
  }

  async #call(method: string, control: string, data?: object) {
    const answer = await this.#request.fetch(`/sandbox/${control}?space=${this.space}`, { method, data })
    expect(answer.ok(), await answer.text()).toBe(true)
    return answer.json().catch(() => undefined)
  }
}

/** Prepares a phone on which the app has been used before: consent is given, notifications are answered. */
async function prepare(context: BrowserContext, { space }: Platform, stored: Record<string, string> = {}): Promise<void> {
  const page = await context.newPage()
  await page.goto(`/sandbox/requests?space=${space}`) // any small document at the app's address, to reach its storage
  await context.addCookies([{ name: 'space', value: space, url: new URL('/', page.url()).href }])
  await page.evaluate((values) => Object.assign(localStorage, values), {
    'preferences.user_agreement_accepted': 'true', 'device.notifications': 'granted', ...stored,
  })
  await page.close()
}

/** A further phone, on which a care receiver, a caregiver or nobody is signed in. */
export async function newPhone(browser: Browser, platform: Platform, role: 'cr' | 'cg' | 'guest', account?: Account): Promise<Page> {
  const context = await browser.newContext()
  await prepare(context, platform, role === 'guest' ? {} : {
    'preferences.user_info': JSON.stringify(await platform.signIn(role, account ?? people[role])),
  })
  return context.newPage()
}

/** From now on, no token, phone number or ID number may become public. The function that it returns checks this. */
function watchForLeaks(page: Page, platform: Platform): () => Promise<void> {
  const seen: string[] = []
  page.on('console', (message) => seen.push(message.text()))
  page.on('framenavigated', (frame) => seen.push(frame.url()))
  return async () => {
    const { accounts, cgProfiles } = await platform.state()
    const secrets = [
      ...Object.values(accounts).flatMap(({ token, phone }) => [token, phone.slice(3)]),
      ...Object.values(cgProfiles).map(({ id_card_number }) => id_card_number),
    ].filter(Boolean)
    const plain = JSON.stringify([seen, await page.context().storageState()])
    const leaked = secrets.filter((secret) => plain.includes(secret!))
    expect(leaked, 'in the console, the address bar or plain storage').toEqual([])
  }
}

const frontOf = (page: Page) => page.locator('[data-place=top]')

const people = { cr: { name: '我是用户', ...careReceiver }, cg: { name: '我是照护师', ...caregiver } }

/**
 * Each test has its own data on the platform. `page` is the phone of a guest, and `front` is the page, dialog or sheet on
 * top there. What `front` covers stays in the document; toasts and the phone's own dialogs lie outside of `front`.
 * `phone('cr', location)` opens the app at that location on a further phone, and returns the `front` of that phone. The
 * first care receiver is signed in there, or the account that is given.
 */
export const test = base.extend<{
  platform: Platform
  front: Locator
  phone: (role: 'cr' | 'cg', at?: string, account?: Account) => Promise<Locator>
}>({
  platform: async ({ request }, provide) => provide(new Platform(request)),

  page: async ({ page, platform }, provide) => {
    await prepare(page.context(), platform)
    const checkLeaks = watchForLeaks(page, platform)
    await page.goto('/')
    await provide(page)
    await checkLeaks()
  },

  front: async ({ page }, provide) => provide(frontOf(page)),

  phone: async ({ browser, platform }, provide) => {
    const ends: (() => Promise<void>)[] = []
    await provide(async (role, at = routes[`${role}_home`].at(), account) => {
      const page = await newPhone(browser, platform, role, account)
      ends.push(watchForLeaks(page, platform), () => page.context().close())
      await page.goto(at)
      return frontOf(page)
    })
    for (const end of ends) await end()
  },
})

/** Signs in from the guest's home, and ends on the home page of this role. The account must be registered for it. */
export async function signIn(front: Locator, role: 'cr' | 'cg', account: Account = people[role]): Promise<void> {
  await tap(front.getByRole('button', { name: '登录' }))
  await giveAccount(front, role, account)
  await expectPage(front, `${role}_home`)
}

/** From the guest's home to the first page of the registration for this role. */
export async function openAccount(front: Locator, role: 'cr' | 'cg', phone: string): Promise<void> {
  await tap(front.getByRole('button', { name: '注册' }))
  await tap(front.getByRole('button', { name: people[role].name }))
  await fillIn(front, { 请输入手机号: phone })
  await check(front.getByRole('checkbox'))
  await tap(front.getByRole('button', { name: '获取短信验证码' }))
  await fillIn(front, { 请输入验证码: '123456' })
  await tap(front.getByRole('button', { name: '确认' }))
  await fillIn(front, { 请输入密码: 'Care5678', 请再次输入密码: 'Care5678' })
  await tap(front.getByRole('button', { name: '确认' }))
}

/** Signs in by password, from the page that asks for the role. */
export async function giveAccount(front: Locator, role: 'cr' | 'cg', account: Account = people[role]): Promise<void> {
  await tap(front.getByRole('button', { name: people[role].name }))
  await tap(front.getByRole('button', { name: '密码登录' }))
  await front.getByLabel('请输入手机号').fill(account.phone.slice(3))
  await front.getByLabel('请输入密码').fill('Care1234')
  await tap(front.getByRole('button', { name: '登录' }))
}

/**
 * Presses the phone's own back button, which passes over steps that `page.goBack()` would take. Around an old web view,
 * the Android app asks our app whether back did anything there, and is left if not: the test does the same.
 */
export async function pressBack(page: Page): Promise<void> {
  const session = await page.context().newCDPSession(page)
  if (Number.parseInt(page.context().browser()!.version()) < 102) {
    const question = { expression: "callApp('com.quvo.app/back', 'pressed')", awaitPromise: true }
    if (!(await session.send('Runtime.evaluate', question)).result.value) await page.goto('about:blank')
  } else await session.send('Input.dispatchMouseEvent', { type: 'mouseReleased', button: 'back', x: 0, y: 0, clickCount: 1 })
  await session.detach()
}

/** What the browser tells the app when the person comes back from another app, or the phone wakes up. */
export const comeBack = (front: Locator) => front.page().evaluate(() => document.dispatchEvent(new Event('visibilitychange')))

/** Changes something about the phone, such as `{ wechat: 'missing' }`; the names are those of `src/platform/played_phone/`. */
export const setDevice = (page: Page, states: Record<string, string>) => page.evaluate((states) => {
  for (const [name, state] of Object.entries(states)) localStorage.setItem(`device.${name}`, state)
}, states)

/** For tests that control the clock: moves it on until the start page has given way to the next one. */
export const passStart = (page: Page) => expect(async () => {
  await page.clock.fastForward(2000)
  await expect(page.locator('[data-page]:not([data-page=splash])').first()).toBeVisible({ timeout: 500 })
}).toPass()

/** Leaves the page as much room as an open keyboard does on a small phone. */
export const openKeyboard = (page: Page) => page.setViewportSize({ width: 360, height: 400 })

/** For steps where it only matters which page is on top. */
export const expectPage = (front: Locator, name: string) => expect(front.locator(`[data-page=${name}]`)).toBeVisible()

/** Fills in fields, which are found by their labels. */
export async function fillIn(front: Locator, texts: Record<string, string>) {
  for (const [label, text] of Object.entries(texts)) await front.getByLabel(label, { exact: true }).fill(text)
}

export async function chooseRegion(front: Locator, ...names: string[]) {
  await tap(front.getByRole('button', { name: '所在地区' }))
  for (const name of names) await tap(front.getByRole('button', { name, exact: true }))
  await tap(front.getByRole('button', { name: '确定' }))
}

/** Presses a button that opens the phone's pictures, or its camera, and takes one. */
export async function givePhoto(front: Locator, button: string, name = 'photo.png', opener = front) {
  const chooser = front.page().waitForEvent('filechooser')
  await tap(opener.getByRole('button', { name: button, exact: true }))
  await (await chooser).setFiles({ name, mimeType: 'image/png', buffer: Buffer.from(
    'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mP8z8BQDwAEhQGAhKmMIQAAAABJRU5ErkJggg==', 'base64') })
}

export { expect }
