import { spawn } from 'node:child_process'
import { join } from 'node:path'

import type { Page } from '@playwright/test'

import { root } from '../scripts/setup.mjs'
import { type Platform, test } from './app'
import { nameOf, open, type Sight, sights } from './sights'

/** On a machine without a screen, this prints an address at which the browser can be watched. */
async function mirror(page: Page) {
  await page.context().browser()?.bind('the app')
  const cli = join(root, 'node_modules/@playwright/test/cli.js')
  return spawn(process.execPath, [cli, 'cli', 'show', '--port', '0'], { stdio: 'inherit' })
}

async function show(page: Page, platform: Platform, way: readonly Sight[], headless: boolean | undefined): Promise<void> {
  await page.clock.install()
  for (const sight of way) await open(page, platform, sight)
  const mirrored = headless ? await mirror(page) : null
  try {
    await page.waitForEvent('close', { timeout: 0 })
  } finally {
    mirrored?.kill()
  }
}

for (const role of ['guest', 'cr', 'cg'] as const) {
  sights[role].forEach((sight, index, all) => {
    const first = all.findLastIndex(({ goesOn }, before) => before <= index && !goesOn)
    const way = all.slice(first, index + 1)
    const name = `${role}: ${nameOf(sight)}`
    if (role === 'guest') test(name, ({ page, platform, headless }) => show(page, platform, way, headless))
    else test(name, async ({ phone, platform, headless }) => show((await phone(role)).page(), platform, way, headless))
  })
}
