import { randomUUID } from 'node:crypto'

import { type APIRequestContext, expect, type Locator, type Page, test as base } from '@playwright/test'

import { type Account, caregiver, careReceiver } from '../sandbox/scene/accounts'
import type { Asked, Rule, Store } from '../sandbox/space'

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

  /** Every call whose path ends like this, the oldest first. */
  async asked(path = ''): Promise<Asked[]> {
    const requests: Asked[] = await this.#call('GET', 'requests')
    return requests.filter((request) => request.path.endsWith(path))
  }

  async #call(method: string, control: string, data?: object) {
    const answer = await this.#request.fetch(`/sandbox/${control}?space=${this.space}`, { method, data })
    expect(answer.ok(), await answer.text()).toBe(true)
    return answer.json().catch(() => undefined)
  }
}

/**
 * Each test has the platform to itself, and a `page` on which somebody has just opened the app for the first time and
 * accepted the agreement. Whatever it does then, no token and no phone number may show in public. `front` is the page,
 * dialog or sheet on top: what it covers stays in the document. Toasts and the phone's own dialogs lie outside of it.
 */
export const test = base.extend<{ platform: Platform; front: Locator }>({
  platform: async ({ request }, provide) => provide(new Platform(request)),

  page: async ({ page, platform }, provide) => {
    const seen: string[] = []
    page.on('console', (message) => seen.push(message.text()))
    page.on('framenavigated', (frame) => seen.push(frame.url()))
    await page.goto(`/?space=${platform.space}`)
    await page.getByRole('button', { name: '同意', exact: true }).click()
    await setDevice(page, { notifications: 'granted' }) // so that the home pages ask for nothing
    await provide(page)

    const { accounts } = await platform.state()
    const secrets = Object.values(accounts).flatMap(({ token, phone }) => [token, phone.slice(3)]).filter(Boolean)
    const plain = JSON.stringify([seen, await page.context().storageState()])
    const leaked = secrets.filter((secret) => plain.includes(secret!))
    expect(leaked, 'in the console, the address bar or plain storage').toEqual([])
  },

  front: async ({ page }, provide) => provide(page.locator('[data-place=top]')),
})

const people = { cr: { name: '我是用户', ...careReceiver }, cg: { name: '我是照护师', ...caregiver } }

/** From the guest's home to the home of somebody who is registered for this role. */
export async function signIn(front: Locator, role: 'cr' | 'cg', account: Account = people[role]): Promise<void> {
  await front.getByRole('button', { name: '登录' }).click()
  await front.getByRole('button', { name: people[role].name }).click()
  await front.getByRole('button', { name: '密码登录' }).click()
  await front.getByLabel('请输入手机号').fill(account.phone.slice(3))
  await front.getByLabel('请输入密码').fill('Care1234')
  await front.getByRole('button', { name: '登录' }).click()
  await expectPage(front, `${role}_home`)
}

/** The phone's own back button, which passes over steps that `page.goBack()` would take. */
export async function pressBack(page: Page): Promise<void> {
  const session = await page.context().newCDPSession(page)
  await session.send('Input.dispatchMouseEvent', { type: 'mouseReleased', button: 'back', x: 0, y: 0, clickCount: 1 })
  await session.detach()
}

/** Changes something about the phone, such as `{ wechat: 'missing' }`; the names are those of `src/platform/`. */
export const setDevice = (page: Page, states: Record<string, string>) => page.evaluate((states) => {
  for (const [name, state] of Object.entries(states)) localStorage.setItem(`device.${name}`, state)
}, states)

/** For pages that have nothing of their own to show yet. */
export const expectPage = (front: Locator, name: string) => expect(front.locator(`[data-page=${name}]`)).toBeVisible()

export { expect }
