// How the app starts and moves on a slow phone, beside a bare React page with one list.
import { createServer } from 'node:http'
import { fileURLToPath } from 'node:url'

import { build } from 'vite'

import { builtApp } from '../sandbox/app.ts'
import { sandbox } from '../sandbox/server.ts'
import { measure } from './measure.mjs'

const root = fileURLToPath(new URL('..', import.meta.url))
await build({ root, logLevel: 'warn' })
await build({
  root: `${root}bench/floor`, configFile: false, logLevel: 'warn',
  build: { outDir: `${root}.cache/floor`, emptyOutDir: true, modulePreload: { polyfill: false } },
})

const serve = (listener) => new Promise((done) => {
  const server = createServer(listener).listen(0, '127.0.0.1', () => done(`http://127.0.0.1:${server.address().port}`))
})
const app = await serve(sandbox(builtApp(`${root}dist`)))
const floor = await serve(builtApp(`${root}.cache/floor`))

const manyServices = async (space) => {
  const { services } = await (await fetch(`${app}/sandbox/state?space=${space}`)).json()
  const rows = Array.from({ length: 1000 }, (_, index) => ({ ...services[index % services.length], id: 100 + index }))
  await fetch(`${app}/sandbox/state?space=${space}`, {
    method: 'POST', headers: { 'content-type': 'application/json' }, body: JSON.stringify({ services: rows }),
  })
}

const accepted = { 'preferences.user_agreement_accepted': 'true' }
const page = (name) => `[data-page="${name}"]`
const guest = {
  url: `${app}/?space=bench`,
  storage: accepted,
  stands: '[data-tab="guest_home"] >> text=查看详情',
  push: () => ({ tap: '[data-tab="guest_home"] >> text=查看详情', comes: page('guest_service_detail') }),
  pop: () => ({ tap: `${page('guest_service_detail')} >> button[aria-label="返回"]`, comes: page('guest_home'), goes: page('guest_service_detail') }),
  tab: (turn) => (turn % 2
    ? { tap: 'nav >> text=首页', comes: '[data-tab="guest_home"] > *' }
    : { tap: 'nav >> text=服务', comes: '[data-tab="guest_service"] > *' }),
}
await manyServices('long')
const layer = (number) => `#app > :nth-child(${number}) > [data-page]`
const carousel = (number) => `${layer(number)} >> section button`
const sides = {
  'first start': { url: `${app}/?space=bench` },
  'guest home': guest,
  '20 pages below': {
    ...guest,
    async ready(phone) {
      await phone.locator(guest.push().tap).first().tap()
      for (let pages = 2; pages <= 20; pages++) await phone.locator(carousel(pages)).first().tap()
    },
    push: () => ({ tap: carousel(21), comes: layer(22) }),
    pop: () => ({ tap: `${layer(22)} >> button[aria-label="返回"]`, comes: layer(21), goes: layer(22) }),
    tab: undefined,
  },
  '1,000 rows': { ...guest, url: `${app}/?space=long` },
  'bare React': {
    url: floor,
    push: () => ({ tap: '#tab0 .card', comes: '.detail' }),
    pop: () => ({ tap: '.detail .back', comes: '.home', goes: '.detail' }),
    tab: (turn) => ({ tap: `.tabs button:nth-child(${turn % 2 ? 1 : 2})`, comes: `#tab${turn % 2 ? 0 : 1}` }),
  },
}

const seen = await measure(Object.values(sides), { runs: Number(process.env.RUNS ?? 7), executablePath: process.env.CHROMIUM || undefined })
const round = (value) => (value >= 100 ? value.toFixed(0) : value.toFixed(1))
const cell = (values) => {
  if (!values) return '-'
  const sorted = values.toSorted((a, b) => a - b)
  return `${round(sorted[sorted.length >> 1])} (${round(sorted[0])} to ${round(sorted.at(-1))})`
}
console.log('median (least to most), 4 × CPU slow-down')
console.table(Object.fromEntries([...new Set(seen.flatMap(Object.keys))].map((figure) =>
  [figure, Object.fromEntries(Object.keys(sides).map((side, index) => [side, cell(seen[index][figure])]))])))
process.exit()
