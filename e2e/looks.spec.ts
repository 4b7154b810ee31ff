import { chromium, type Locator, type Page } from '@playwright/test'
import axe from 'axe-core'

import { oldBrowser } from '../scripts/setup.mjs'
import { expect, newPhone, Platform, test } from './app'
import { nameOf, open, type Sight, sights } from './sights'

/** Texts and icons that are cut off at the side, by the screen or by a part of the page, and can't be scrolled into view. */
const cutOff = (front: Locator) => front.evaluate((root) => {
  const found = new Set<string>()
  const walker = document.createTreeWalker(root)
  while (walker.nextNode()) {
    const node = walker.currentNode
    const parent = node.parentElement!
    const isSeen = node instanceof SVGSVGElement || (node instanceof Text && node.data.trim() !== '')
    if (!isSeen || !parent.checkVisibility({ checkOpacity: true, checkVisibilityCSS: true })) continue
    const range = document.createRange()
    range.selectNode(node)
    const { left, right } = range.getBoundingClientRect()
    for (let box: Element | null = parent; box; box = box.parentElement) {
      const { overflowX, textOverflow } = getComputedStyle(box)
      if (textOverflow === 'ellipsis' || overflowX === 'auto' || overflowX === 'scroll') break
      const edges = box.getBoundingClientRect()
      if (overflowX !== 'visible' && (left < edges.left - 1 || right > edges.right + 1)) {
        found.add(node.textContent?.trim() || parent.outerHTML)
      }
    }
  }
  return [...found]
})

interface Part {
  looks: string
  box: number[]
}

/**
 * The texts, pictures, controls and backgrounds that a person sees. Old browsers may break lines and size fields in their
 * own way, so a browser of today is told to do it like them.
 */
const partsOf = (front: Locator) => front.evaluate((root) => {
  const style = document.createElement('style')
  style.textContent = '* { text-wrap-style: auto !important; field-sizing: fixed !important }'
  document.head.append(style)
  for (const element of root.querySelectorAll('*')) element.scrollTop = 0
  const parts: Part[] = []
  const walker = document.createTreeWalker(root)
  while (walker.nextNode()) {
    const node = walker.currentNode
    const element = node instanceof Element ? node : node.parentElement!
    const { color, backgroundColor } = getComputedStyle(element)
    const isDrawn = node instanceof Text ? node.data.trim() !== ''
      : element.matches('svg, img, button, input, textarea') || backgroundColor !== 'rgba(0, 0, 0, 0)'
    if (!isDrawn || !element.checkVisibility({ checkOpacity: true, checkVisibilityCSS: true })) continue
    const range = document.createRange()
    range.selectNode(node)
    const { x, y, width, height } = range.getBoundingClientRect()
    const name = node instanceof Text ? node.data.replace(/\d/g, '0') : [element.localName, ...element.classList].join('.')
    const box = node instanceof Text ? [x, y, height] : [x, y, width, height]
    parts.push({ looks: `${name} ${color} on ${backgroundColor}`, box: box.map(Math.round) })
  }
  style.remove()
  return parts
})

/** Only the first differences, since the others often follow from them. */
const differences = (parts: Part[], old: Part[]) => parts.flatMap(({ looks, box }, index) => {
  const there = old[index] ?? { looks: 'nothing', box: [] }
  const isSame = looks === there.looks && box.every((edge, side) => Math.abs(edge - there.box[side]!) <= 2)
  return isSame ? [] : [`${looks} at ${box}, there ${there.looks} at ${there.box}`]
}).slice(0, 3)

/** The buttons on a map aren't judged: they may be too close together, because the places are. */
const looked = { exclude: ['[aria-label="地图"] [role=button]'] }
const rules = { runOnly: ['wcag2a', 'wcag2aa', 'wcag21a', 'wcag21aa', 'wcag22aa'] }

const softly = expect.configure({ soft: true })

async function look(role: keyof typeof sights, page: Page, platform: Platform, list: readonly Sight[]): Promise<void> {
  test.setTimeout(20_000 + 10_000 * list.length)
  const phones = [{ page, platform }]
  const old = oldBrowser() ? await chromium.launch({ executablePath: oldBrowser() }) : null
  if (old) {
    const platform = new Platform(page.request)
    phones.push({ page: await newPhone(old, platform, role), platform })
  }
  const errors: string[] = []
  for (const { page } of phones) {
    page.on('pageerror', ({ stack }) => errors.push(stack!))
    await page.emulateMedia({ reducedMotion: 'reduce' })
    await page.clock.install()
  }

  for (const sight of list) {
    await test.step(nameOf(sight), async () => {
      await page.setViewportSize({ width: 390, height: 844 })
      await Promise.all(phones.map((phone) =>
        test.step(`in Chromium ${phone.page.context().browser()!.version()}`, () => open(phone.page, phone.platform, sight))))
      await softly.poll(async () => {
        const [parts = [], old = parts] = await Promise.all(phones.map(({ page }) => partsOf(page.locator('[data-place=top]'))))
        return differences(parts, old)
      }, { message: 'the same in Chromium 92', timeout: 3000 }).toEqual([])
      expect.soft(errors.splice(0)).toEqual([])

      // The colours of a text can't be judged while the layer of the toasts lies over it, or while it fades in.
      await page.addStyleTag({ content: '[role][data-over-map] { display: none !important } * { transition: none !important; animation-duration: 0s !important }' })
      await page.evaluate(axe.source)
      const { violations } = await page.evaluate<axe.AxeResults>(`axe.run(${JSON.stringify(looked)}, ${JSON.stringify(rules)})`)
      expect.soft(violations.flatMap(({ id, nodes }) => nodes.map(({ html, any }) => [id, html, any[0]?.message]))).toEqual([])

      await page.setViewportSize({ width: 360, height: 780 })
      await page.addStyleTag({ content: ':root { text-size-adjust: 200% !important }' })
      expect.soft(await cutOff(page.locator('[data-place=top]'))).toEqual([])
    })
  }
  await old?.close()
}

/** How many states one test looks at. Further tests look at the others at the same time. */
const AT_ONCE = 12

for (const role of ['guest', 'cr', 'cg'] as const) {
  for (let first = 0; first < sights[role].length; first += AT_ONCE) {
    const list = sights[role].slice(first, first + AT_ONCE)
    const name = `everybody can read and press what a ${role} sees, also with large text or in an old web view (from ${nameOf(list[0]!)})`
    if (role === 'guest') test(name, ({ page, platform }) => look(role, page, platform, list))
    else test(name, async ({ phone, platform }) => look(role, (await phone(role)).page(), platform, list))
  }
}
