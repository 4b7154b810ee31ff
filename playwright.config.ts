import { defineConfig } from '@playwright/test'

import { browserOnPath, oldBrowser } from './scripts/setup.mjs'

export const port = Number(process.env.E2E_PORT ?? 5199)

/** Multiplies all time limits: on a slow line (see `sandbox/reply.ts`) everything takes longer. */
const patience = process.env.LINE ? 3 : 1

const args = [
  '--host-resolver-rules=MAP * ~NOTFOUND , EXCLUDE 127.0.0.1', // the journeys need nothing from outside this machine
  '--disable-gpu', // with the GPU, Chromium 92 sometimes hangs when it starts
]

export default defineConfig({
  testDir: 'e2e',
  fullyParallel: true,
  workers: '75%',
  retries: 1, // a journey that passes only the second time is reported as flaky
  timeout: 120_000 * patience,
  expect: { timeout: 10_000 * patience }, // a busy machine must not make a journey fail
  forbidOnly: Boolean(process.env.CI),
  reporter: 'line',
  use: {
    actionTimeout: 15_000 * patience, // ends a step that finds nothing to press, instead of waiting for the journey's end
    baseURL: `http://127.0.0.1:${port}`,
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    isMobile: true,
    locale: 'zh-CN',
    timezoneId: 'Asia/Shanghai',
    launchOptions: { executablePath: browserOnPath(), args },
    trace: 'on-first-retry', // recording every journey would take a fifth of the machine's power
  },
  projects: [
    { name: 'today' },
    ...oldBrowser() ? [{ name: 'Chromium 92', grep: /@old/, use: { launchOptions: { executablePath: oldBrowser(), args } } }] : [],
  ],
  webServer: {
    command: 'node scripts/start.mjs', // builds the app first if a source has changed
    env: { PORT: String(port) },
    port,
    timeout: 180_000,
  },
})
