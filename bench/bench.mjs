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

const signIn = async (role, phone, space) => {
  const answer = await fetch(`${app}/platform/${role}/api/v1/login/password?space=${space}`, {
    method: 'POST', headers: { 'content-type': 'application/json' }, body: JSON.stringify({ phone, password: 'Care1234', role }),
  })
  const { uuid, access_token, register_type, onboarding_status, register_status } = (await answer.json()).data
  return JSON.stringify(JSON.stringify({
    uuid, accessToken: access_token, phoneNumber: phone, registerType: register_type,
    onboardingStatus: onboarding_status, registerStatus: register_status, role,
  }))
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
const cgHome = '[data-tab="cg_home"]'
const caregiver = {
  url: `${app}/?space=bench`,
  storage: {
    ...accepted, 'device.notifications': 'granted', 'device.location': 'granted', 'preferences.order_setting_reminder': 'true',
    'preferences.user_info': await signIn('cg', '+8613800000002', 'bench'),
  },
  stands: `${cgHome} >> text=订单详情`,
  /** The market with more than 40 orders, on its map and below it. */
  async ready(phone) {
    const tap = (target) => phone.locator(target).locator('visible=true').first().tap()
    await tap('nav >> text=接单')
    await tap('text=预约订单')
    await tap('[aria-label="切换到列表"]')
    for (const last of [19, 39]) await phone.locator('[role=tabpanel]:not([inert]) li').nth(last).scrollIntoViewIfNeeded()
    await tap('text=切换到地图')
    await phone.locator('[aria-label="地图"] [role=button]').nth(40).waitFor()
    await tap('nav >> text=首页')
  },
  push: () => ({ tap: `${cgHome} >> text=订单详情`, comes: page('cg_order_detail') }),
  pop: () => ({ tap: `${page('cg_order_detail')} >> button[aria-label="返回"]`, comes: page('cg_home'), goes: page('cg_order_detail') }),
  tab: (turn) => (turn % 2
    ? { tap: 'nav >> text=首页', comes: `${cgHome} > *` }
    : { tap: 'nav >> text=接单', comes: '[data-tab="cg_order"] > *' }),
}
/** The app doesn't load these pages in advance. Each is opened once after a start, and measured until its content stands. */
const unseen = [
  ['条款协议', 'guest_agreements'], ['联系我们', 'guest_contact_us'], ['关于我们', 'guest_about_us'],
  ['通用设置', 'share_common_setting'], ['我的订单', 'login_account'],
]
const layer = (number) => `#app > :first-child > :nth-child(${number}) > [data-page]`
const carousel = (number) => `${layer(number)} >> section button`
const sides = {
  'first start': { url: `${app}/?space=bench` },
  'guest home': guest,
  '20 pages below': {
    ...guest,
    async ready(phone) {
      await phone.locator(guest.push().tap).first().tap()
      // The pages are opened by key, since the app ignores a tap that comes so soon at the same place.
      for (let pages = 2; pages <= 20; pages++) await phone.locator(carousel(pages)).first().press('Enter')
    },
    push: () => ({ tap: carousel(21), comes: layer(22) }),
    pop: () => ({ tap: `${layer(22)} >> button[aria-label="返回"]`, comes: layer(21), goes: layer(22) }),
    tab: undefined,
  },
  'first opening': {
    ...guest,
    ready: (phone) => phone.locator('nav >> text=我的').tap(),
    push: (turn) => ({ tap: `text=${unseen[turn][0]}`, comes: `${page(unseen[turn][1])} button` }),
    pop: (turn) => {
      const opened = page(unseen[turn][1])
      return { tap: `${opened} >> button[aria-label="返回"]`, comes: '[data-tab="guest_mine"]', goes: opened }
    },
    tab: undefined,
  },
  '1,000 rows': { ...guest, url: `${app}/?space=long` },
  'caregiver, 45 orders': caregiver,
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
