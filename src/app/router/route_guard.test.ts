import { expect, it, vi } from 'vitest'

import type { UserRole } from '@/domain/user_role'
import { guestUser } from '@/session/user_entity'

import { admitLink, locationForLink, redirectLogic } from './route_guard'

const account = (registerStatus: boolean, role: UserRole, changes: object = {}) => ({
  initializing: false, showAgreementDialog: false, isAgreementAccepted: true, awaited: null, ...changes,
  user: { ...guestUser, uuid: 'u', registerStatus, role },
})
const accounts = {
  starting: account(false, 'guest', { isAgreementAccepted: false }),
  checking: account(true, 'cr', { initializing: true }),
  asked: account(false, 'guest', { isAgreementAccepted: false, showAgreementDialog: true }),
  guest: account(false, 'guest'),
  unregistered: account(false, 'cr'),
  cr: account(true, 'cr'),
  cg: account(true, 'cg'),
  odd: account(true, 'guest'),
  expired: account(false, 'guest', { awaited: guestUser }),
}

it.each<[string, Partial<Record<keyof typeof accounts, string | null>>]>([
  ['/splash', {
    starting: null, checking: null, asked: null, guest: '/guest/home', unregistered: '/guest/home', cr: '/cr/home', cg: '/cg/home', odd: '/guest/home',
  }],
  ['/splash?again', { guest: null, cr: null }],
  ['/cr/order/my', { starting: '/login/account', checking: null, asked: '/login/account', guest: '/login/account', unregistered: '/login/account', cr: null }],
  ['/cg/order/12?x=1', { guest: '/login/account', cg: null }],
  ['/cr/signup/info', { guest: null, unregistered: null, expired: '/login/account' }],
  ['/cg/signup/policy', { guest: null }],
  ['/signup/pwd', { unregistered: null, expired: '/login/account' }],
  ['/signup/phone', { expired: null }],
  ['/cream/home', { guest: null }],
  ['/guest/service/detail?service_id=1', { guest: null, cr: null }],
  ['/product/7', { checking: '/splash', guest: '/splash', cr: '/splash' }],
  ['/productive', { guest: null }],
  ['app://open/cr/home', { guest: '/splash', cg: '/splash' }],
])('%s', (location, expected) => {
  const found = Object.keys(expected).map((name) => [name, redirectLogic(accounts[name as keyof typeof accounts], location)])
  expect(Object.fromEntries(found)).toEqual(expected)
})

it.each([
  ['/webview?url=https://app.test/terms/1&title=条款', true],
  ['/webview?url=https://cr.test/terms/1', true],
  ['/webview?url=https://app.test.evil.example/&title=安全登录', false],
  ['/webview/?url=https://app.test@evil.example/', false],
  ['/webview?url=evil', false],
  ['/login/code?phone=13800000001', true],
  ['/login/code?phone=立即拨打 400', false],
  ['/cr/order/detail?order_id=7', true],
  ['/splash/?utm_source=sms', false],
  ['/nowhere', true],
])('a link from outside opens %s: %s', (location, isAdmitted) => {
  vi.stubGlobal('location', new URL('https://app.test/'))
  vi.stubEnv('VITE_CR_BASE_URL', 'https://cr.test')
  expect(admitLink(location)).toBe(isAdmitted ? location : null)
})

it.each([
  ['/cg/signup/policy', accounts.guest.user, '/signup/account/type'],
  ['/cg/signup/policy', accounts.cr.user, null],
  ['/cr/signup/info', accounts.unregistered.user, '/cr/signup/info'],
  ['/signup/pwd', accounts.unregistered.user, '/signup/account/type'],
  ['/login/pwd', accounts.guest.user, '/login/pwd'],
])('the link %s leads on', (location, user, expected) => {
  expect(locationForLink({ ...user, uuid: user.role === 'guest' ? '' : 'u' }, location)).toBe(expected)
})
