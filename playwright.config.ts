import { defineConfig } from '@playwright/test'

import { browserOnPath, oldBrowser } from './scripts/setup.mjs'

export const port = Number(process.env.E2E_PORT ?? 5199)

/** On a slow line (see `sandbox/reply.ts`) everything takes longer. */
const patience = process.env.LINE ? 3 : 1

const args = [
  '--host-resolver-rules=MAP * ~NOTFOUND , EXCLUDE 127.0.0.1', // the journeys need nothing from outside this machine
  '--disable-gpu', // Chromium 92 sometimes hangs at its start with it
]

export default defineConfig({
  testDir: 'e2e',
  fullyParallel: true,
  workers: '75%',
  retries: 1, // one that passes only then is named as flaky
  timeout: 120_000 * patience,
  expect: { timeout: 10_000 * patience }, // a busy machine is no fault of the app
  forbidOnly: Boolean(process.env.CI),
  reporter: 'line',
  use: {
    actionTimeout: 15_000 * patience, // a step that finds nothing to press ends here, not with the whole journey
    baseURL: `http://127.0.0.1:${port}`,
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    isMobile: true,
    locale: 'zh-CN',
    timezoneId: 'Asia/Shanghai',
    launchOptions: { executablePath: browserOnPath(), args },
    trace: 'on-first-retry', // recording every journey would take a fifth of the machine
  },
  projects: [
    { name: 'today' },
    ...oldBrowser() ? [{ name: 'Chromium 92', grep: /@old/, use: { launchOptions: { executablePath: oldBrowser(), args } } }] : [],
  ],
  webServer: {
    command: 'node scripts/start.mjs', // builds first when something is newer
    env: { PORT: String(port) },
    port,
    timeout: 180_000,
  },
})
