import type { Locator, Page } from '@playwright/test'
import axe from 'axe-core'

import { expect, type Platform, test } from './app'
import { nameOf, open, type Sight, sights } from './sights'

/** Words and signs that stick out of the screen, or of something that hides what does, unless a person can scroll there. */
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

/** Places on a map lie where they lie, however close. */
const looked = { exclude: ['[aria-label="地图"] [role=button]'] }
const rules = { runOnly: ['wcag2a', 'wcag2aa', 'wcag21a', 'wcag21aa', 'wcag22aa'] }

async function look(page: Page, platform: Platform, list: readonly Sight[]): Promise<void> {
  test.setTimeout(20_000 + 10_000 * list.length)
  await page.emulateMedia({ reducedMotion: 'reduce' })
  await page.clock.install()

  for (const sight of list) {
    await test.step(nameOf(sight), async () => {
      await page.setViewportSize({ width: 390, height: 844 })
      await open(page, platform, sight)

      // The colours of text can't be judged below the layer of the toasts, or while it fades in.
      await page.addStyleTag({ content: '[role][data-over-map] { display: none !important } * { transition: none !important; animation-duration: 0s !important }' })
      await page.evaluate(axe.source)
      const { violations } = await page.evaluate<axe.AxeResults>(`axe.run(${JSON.stringify(looked)}, ${JSON.stringify(rules)})`)
      expect.soft(violations.flatMap(({ id, nodes }) => nodes.map(({ html, any }) => [id, html, any[0]?.message]))).toEqual([])

      await page.setViewportSize({ width: 360, height: 780 })
      await page.addStyleTag({ content: ':root { text-size-adjust: 200% !important }' })
      expect.soft(await cutOff(page.locator('[data-place=top]'))).toEqual([])
    })
  }
}

/** So many on one phone: the others are looked at meanwhile. */
const AT_ONCE = 12

for (const role of ['guest', 'cr', 'cg'] as const) {
  for (let first = 0; first < sights[role].length; first += AT_ONCE) {
    const list = sights[role].slice(first, first + AT_ONCE)
    const name = `everybody can read and press what a ${role} sees, also with large text (from ${nameOf(list[0]!)})`
    if (role === 'guest') test(name, ({ page, platform }) => look(page, platform, list))
    else test(name, async ({ phone, platform }) => look((await phone(role)).page(), platform, list))
  }
}
