import type { Locator, Page } from '@playwright/test'

/* How people tap: what has stopped moving, and the same place again only once they have seen what the first tap did. The
   app takes two taps close together for one of a hand that trembles. */

const AGAIN_MS = 1000
const NEAR = 30

const lastTaps = new WeakMap<Page, { x: number; y: number; time: number }>()

/** Where it is, once it has stood still there. */
export async function restingBox(target: Locator) {
  await target.waitFor()
  for (let before = '';;) {
    const box = (await target.boundingBox())!
    const now = JSON.stringify(box)
    if (now === before) return box
    before = now
    await target.page().waitForTimeout(50)
  }
}

/** Does one thing to it by touch. */
async function touch(target: Locator, act: 'click' | 'dblclick' | 'check' | 'uncheck'): Promise<void> {
  const page = target.page()
  const { x, y, width, height } = await restingBox(target)
  const place = { x: x + width / 2, y: y + height / 2 }
  const last = lastTaps.get(page)
  if (last && Math.hypot(place.x - last.x, place.y - last.y) < NEAR) {
    await page.waitForTimeout(Math.max(0, last.time + AGAIN_MS - Date.now()))
  }
  await target[act]()
  lastTaps.set(page, { ...place, time: Date.now() })
}

export const tap = (target: Locator) => touch(target, 'click')
/** One tap of an impatient hand. */
export const tapTwice = (target: Locator) => touch(target, 'dblclick')
export const check = (target: Locator) => touch(target, 'check')
export const uncheck = (target: Locator) => touch(target, 'uncheck')

/** Taps the button of this very name. */
export const press = (place: Locator, name: string) => tap(place.getByRole('button', { name, exact: true }))
