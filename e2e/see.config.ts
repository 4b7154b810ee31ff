import journeys, { port } from '../playwright.config'
import { windowBrowserOnPath } from '../scripts/setup.mjs'

const hasScreen = process.platform !== 'linux' || Boolean(process.env.DISPLAY ?? process.env.WAYLAND_DISPLAY)

/** Opens a state of `sights.ts` and leaves it open. The app runs from its sources, so a change shows at once. */
export default {
  ...journeys,
  testDir: '.',
  testMatch: 'see.ts',
  timeout: 0,
  expect: { timeout: 60_000 }, // the first time that a page opens, its sources have to be compiled
  retries: 0,
  workers: 1,
  use: {
    ...journeys.use,
    headless: !hasScreen,
    launchOptions: { ...journeys.use?.launchOptions, ...(hasScreen && { executablePath: windowBrowserOnPath() }) },
  },
  webServer: { command: 'node ../scripts/start.mjs --dev', env: { PORT: String(port) }, port, timeout: 180_000 },
}
