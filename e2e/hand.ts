import type { Locator, Page } from '@playwright/test'

/* How people tap: what has stopped moving, and the same place again only once they have read what is there by then.
   Sooner, the app takes it for a hand that trembles or is impatient, if that is something new. */

const READ_MS = 1000
const NEAR = 30

interface Point {
  readonly x: number
  readonly y: number
}

/** The last tap on each phone. What lies in another app, such as Alipay, is no matter of this one. */
const taps = new WeakMap<Page, Point>()

/** Where it is, once it has stood still there. */
export async function restingBox(target: Locator) {
  for (let before = '';;) {
    await target.waitFor()
    // Another may take its place meanwhile, such as the same button of the next task.
    const box = await target.scrollIntoViewIfNeeded().then(() => target.boundingBox()).catch(() => null)
    const now = JSON.stringify(box)
    if (box && now === before) return box
    before = now
    await target.page().waitForTimeout(50)
  }
}

/** Does something to it by touch. */
async function touch(target: Locator, act: (place: Point) => Promise<void>): Promise<void> {
  const page = target.page()
  // Until nothing covers it. While it waits for that, Playwright scrolls, and the place may become another one.
  await target.click({ trial: true })
  const { x, y, width, height } = await restingBox(target)
  const place = { x: x + width / 2, y: y + height / 2 }
  const isOurs = await target.evaluate((element) => element.closest('[data-place]') !== null)
  const last = taps.get(page)
  if (isOurs && last && Math.hypot(place.x - last.x, place.y - last.y) < NEAR) await page.waitForTimeout(READ_MS)
  await act(place)
  if (isOurs) taps.set(page, place)
}

export const tap = (target: Locator) => touch(target, () => target.click())
export const check = (target: Locator) => touch(target, () => target.check())
export const uncheck = (target: Locator) => touch(target, () => target.uncheck())

/**
 * A tap that is repeated at the same place, whatever lies there by then. As far as the app can tell, this many ms lie
 * between the two, however busy the machine is.
 */
export const tapTwice = (target: Locator, apart = 100) => touch(target, async (place) => {
  const page = target.page()
  const session = await page.context().newCDPSession(page)
  const first = Date.now()
  for (const time of [first, first + apart]) {
    await page.waitForTimeout(Math.max(0, time - Date.now()))
    for (const type of ['touchStart', 'touchEnd'] as const) {
      const touchPoints = type === 'touchStart' ? [place] : []
      await session.send('Input.dispatchTouchEvent', { type, touchPoints, timestamp: time / 1000 })
    }
  }
  await session.detach()
})

/** Taps the button of this very name. */
export const press = (place: Locator, name: string) => tap(place.getByRole('button', { name, exact: true }))
