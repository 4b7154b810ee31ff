import type { Locator, Page } from '@playwright/test'

/* These functions tap as people do: on a control that has stopped moving, and at the same place again only after reading
   what is there by then. If something new is there and the tap comes sooner, the app ignores it: the hand may tremble. */

const READ_MS = 1000
const NEAR = 30

interface Point {
  readonly x: number
  readonly y: number
}

/** The last tap in our app, on each phone. Taps in other apps, such as Alipay, don't count. */
const taps = new WeakMap<Page, Point>()

/** The place and size of a control, once it has stopped moving. */
export async function restingBox(target: Locator) {
  for (let before = '';;) {
    await target.waitFor()
    // The control may be replaced meanwhile, for example by the same button of the next task.
    const box = await target.scrollIntoViewIfNeeded().then(() => target.boundingBox()).catch(() => null)
    const now = JSON.stringify(box)
    if (box && now === before) return box
    before = now
    await target.page().waitForTimeout(50)
  }
}

/** Waits until a person would touch the control, then does so by `act`. */
async function touch(target: Locator, act: (place: Point) => Promise<void>): Promise<void> {
  const page = target.page()
  // Waits until nothing covers the control. Playwright may scroll meanwhile, so its place is read only afterwards.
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
 * Taps twice at the same place, whatever lies there by the second time. `apart` is the time between the taps, in ms. The
 * app sees exactly this time, however busy the machine is.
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

/**
 * Rests on the control until the browser takes that for a long press. It does so only for a mouse that plays a finger: for all
 * other touches of a test, long presses are switched off.
 */
export const pressLong = (target: Locator) => touch(target, async (place) => {
  const page = target.page()
  const session = await page.context().newCDPSession(page)
  await session.send('Emulation.setEmitTouchEventsForMouse', { enabled: true, configuration: 'mobile' })
  for (const type of ['mousePressed', 'mouseReleased'] as const) {
    session.send('Input.dispatchMouseEvent', { type, ...place, button: 'left', clickCount: 1 }).catch(() => {}) // has no answer
    await page.waitForTimeout(700)
  }
  await session.detach()
})

/**
 * Moves a finger over these places while a thumb of the other hand holds the phone. The thumb has moved from one place to
 * another, so the browser tells of touches only, not of pointers. Meanwhile it trembles, or moves on for as many px as given.
 */
export async function moveBesideThumb(
  page: Page, way: readonly Point[], from = { x: 3, y: 600 }, to = { x: 40, y: 600 }, on = 1,
): Promise<void> {
  const session = await page.context().newCDPSession(page)
  const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: (Point & { id: number })[]) =>
    session.send('Input.dispatchTouchEvent', { type, touchPoints })
  const thumb = { ...to, id: 1 }
  const fingers = way.map((place) => ({ ...place, id: 2 }))
  await send('touchStart', { ...thumb, ...from })
  await send('touchMove', thumb)
  await send('touchStart', thumb, fingers[0]!)
  for (const finger of fingers) await send('touchMove', { ...thumb, x: to.x + on }, finger)
  await send('touchEnd', fingers.at(-1)!)
  await send('touchEnd', thumb)
  await session.detach()
}

export const tapBesideThumb = (target: Locator, from?: Point, to?: Point) =>
  touch(target, (place) => moveBesideThumb(target.page(), [place], from, to))

/** Taps the button of this very name. */
export const press = (place: Locator, name: string) => tap(place.getByRole('button', { name, exact: true }))
