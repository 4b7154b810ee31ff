import journeys, { port } from '../playwright.config'
import { windowBrowserOnPath } from '../scripts/setup.mjs'

const hasScreen = process.platform !== 'linux' || Boolean(process.env.DISPLAY ?? process.env.WAYLAND_DISPLAY)

/** Opens a state of `sights.ts` and leaves it open, over the sources: a change shows at once. */
export default {
  ...journeys,
  testDir: '.',
  testMatch: 'see.ts',
  timeout: 0,
  expect: { timeout: 60_000 }, // a page that opens for the first time is still being translated
  retries: 0,
  workers: 1,
  use: {
    ...journeys.use,
    headless: !hasScreen,
    launchOptions: { ...journeys.use?.launchOptions, ...(hasScreen && { executablePath: windowBrowserOnPath() }) },
  },
  webServer: { command: 'node ../scripts/start.mjs --dev', env: { PORT: String(port) }, port, timeout: 180_000 },
}
