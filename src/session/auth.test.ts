import { beforeEach, describe, expect, it, vi } from 'vitest'

import { readApiResponse } from '@/core/network/api_response'
import { TransportFailure } from '@/core/network/app_exception'
import type { RequestWrapper } from '@/core/network/request_wrapper'
import { currentAppOverlay } from '@/core/services/ui_helpers'
import type { LocalStorageService } from '@/core/storage/local_storage_service'
import type { SecureStorage } from '@/platform/secure_storage'

import { AuthNotifier } from './auth_notifier'
import { AuthRepository } from './auth_repository'
import { guestUser } from './user_entity'
import { UserStore } from './user_store'

const stored = { uuid: 'anna', accessToken: 'token-anna', phoneNumber: '+8613800000001', registerStatus: true, role: 'cr' }

/** A device with its two stores, and a server whose next answer the test gives by `answer`. */
async function device(encrypted: Record<string, string> = {}, plain: Record<string, string | boolean> = {}) {
  const secret = new Map(Object.entries(encrypted))
  const open = new Map(Object.entries(plain))
  const preferences: Partial<LocalStorageService> = {
    getString: async (key) => (open.get(key) as string | undefined) ?? null,
    getBool: async (key) => (open.get(key) as boolean | undefined) ?? null,
    setBool: async (key, value) => void open.set(key, value),
    remove: async (key) => void open.delete(key),
  }
  const secure: Pick<SecureStorage, 'read' | 'write' | 'remove'> = {
    read: async (key) => secret.get(key) ?? null,
    write: async (key, value) => void secret.set(key, value),
    remove: async (key) => void secret.delete(key),
  }
  const post = vi.fn()
  const store = new UserStore(preferences as LocalStorageService, secure as SecureStorage)
  const calls = new AuthRepository(store, { post } as unknown as RequestWrapper)
  const auth = new AuthNotifier(store, async () => calls, () => {})
  const answer = (data: object | null, success = true, message = '') => post.mockResolvedValueOnce(readApiResponse({ success, message, data }))
  return { auth, answer, post, secret, secure, open }
}

beforeEach(() => {
  vi.stubGlobal('window', {})
  vi.stubEnv('VITE_CG_BASE_URL', 'https://cg.test')
})

describe('signing in', () => {
  const login = { phone: '+8613800000009', password: 'Care1234', role: 'cr' }
  const reply = { uuid: 'ben', accessToken: 'token-ben', registerType: 'phone', onboardingStatus: true, registerStatus: true }

  it('never mixes two people: what was known of another account is forgotten', async () => {
    const { auth, answer, secret } = await device({ user_info: JSON.stringify({ ...stored, openid: 'open-anna' }) })
    answer({ ...reply, accessToken: '' })
    await auth.loginPassword(login)
    expect(auth.state.user).toEqual({
      ...guestUser, uuid: 'ben', accessToken: '', openid: '', phoneNumber: login.phone, registerType: 'phone',
      onboardingStatus: true, registerStatus: true, role: 'cr',
    })
    expect(JSON.parse(secret.get('user_info')!)).toEqual(auth.state.user)
  })

  it.each([
    ['not registered for the role: a guest', { ...reply, registerStatus: false }, { role: 'guest', registerStatus: false }],
    ['an answer without token keeps the one of the same person', { ...reply, uuid: 'anna', accessToken: null }, { accessToken: 'token-anna' }],
  ])('%s', async (_, data, expected) => {
    const { auth, answer } = await device({ user_info: JSON.stringify(stored) })
    answer(data)
    await auth.loginPassword(login)
    expect(auth.state.user).toMatchObject(expected)
  })

  it.each([
    ['a refusal', { success: false, message: '密码错误', data: null }, '密码错误'],
    ['a success without data', { success: true, message: '', data: null }, '登录失败，请稍后重试'],
  ])('%s changes nobody and reaches the caller', async (_, response, message) => {
    const { auth, post, secret } = await device({ user_info: JSON.stringify(stored) })
    post.mockResolvedValue(readApiResponse(response))
    await expect(auth.loginPassword(login)).rejects.toThrow(message)
    await expect(auth.weChatLogin('code', 'cr', 'state')).rejects.toThrow(message)
    expect(auth.state.user).toEqual(guestUser)
    expect(JSON.parse(secret.get('user_info')!)).toEqual(stored)
  })

  it('works until the app ends on a phone that keeps nothing, and says so', async () => {
    const { auth, answer, secret, secure } = await device({ user_info: JSON.stringify(stored) })
    secure.write = async () => { throw new Error('full') }
    answer(reply)
    await auth.loginPassword(login)
    await auth.updateUserInfo({ registerStatus: true, role: 'cg' })
    expect(auth.state.user).toMatchObject({ uuid: 'ben', accessToken: 'token-ben', role: 'cg' })
    expect(currentAppOverlay().toast.text).toBe('手机存储空间不足，下次打开时需要重新登录')
    expect(secret.size).toBe(0) // otherwise the next start would sign in Anna again
  })

  it('works at the first press, although an unfinished sign-up has left a token that has expired', async () => {
    const { auth, answer, post } = await device()
    post.mockRejectedValueOnce(new TransportFailure('expired'))
    answer(reply)
    await auth.loginPassword(login)
    expect(auth.state.user).toMatchObject({ uuid: 'ben' })
  })

  it('opens no account without a uuid', async () => {
    const { auth, answer } = await device({ user_info: JSON.stringify(stored) })
    answer({ message: 'ok' })
    await expect(auth.signupCodeVerify({ phone: login.phone, role: 'cr', verificationCode: '123456' })).rejects.toThrow()
    expect(auth.state.user).toEqual(guestUser)
  })

  it('asks no server without a code or a password', async () => {
    const { auth, post } = await device()
    await expect(auth.loginPassword({ ...login, password: '' })).rejects.toThrow('邮箱和密码不能为空')
    await expect(auth.loginCodeVerify({ phone: login.phone, role: 'cr', verificationCode: '' })).rejects.toThrow('验证码不能为空')
    expect(post).not.toHaveBeenCalled()
  })
})

describe('the start', () => {
  it('asks for consent first', async () => {
    const { auth, open } = await device()
    await auth.checkAuthStatus()
    expect(auth.state).toMatchObject({ initializing: false, showAgreementDialog: true })
    await auth.acceptAgreement()
    expect(auth.state).toMatchObject({ initializing: false, showAgreementDialog: false, isAgreementAccepted: true })
    expect(open.get('user_agreement_accepted')).toBe(true)
  })

  it.each([
    ['moves a user that an earlier version kept unencrypted', JSON.stringify(stored), { uuid: 'anna', role: 'cr' }],
    ['takes an unreadable record for nobody', JSON.stringify({ ...stored, registerStatus: 'yes' }), { uuid: '', role: 'guest' }],
  ])('%s', async (_, user_info, expected) => {
    const { auth, secret, open } = await device({}, { user_info, user_agreement_accepted: true })
    await auth.checkAuthStatus()
    expect(auth.state.user).toMatchObject(expected)
    expect([secret.get('user_info'), open.has('user_info')]).toEqual([user_info, false])
  })

  it.each(['logout', 'expire'] as const)('after %s the phone keeps the consent, not the user', async (end) => {
    const { auth, secret, open } = await device({ user_info: JSON.stringify(stored) }, { user_agreement_accepted: true })
    await auth.checkAuthStatus()
    await auth[end]()
    expect(auth.state).toMatchObject({ user: guestUser, isAgreementAccepted: true })
    expect([secret.size, open.size]).toEqual([0, 1])
  })

  it('brings back nobody who was told that they are signed out', async () => {
    const { auth, secure } = await device({ user_info: JSON.stringify(stored) }, { user_agreement_accepted: true })
    await auth.checkAuthStatus()
    secure.remove = async () => { throw new Error('full') }
    await expect(auth.logout()).rejects.toThrow()
    expect(auth.state.user).toMatchObject(stored)
  })
})
