import { randomUUID } from 'node:crypto'

import type { Wire } from '@/core/wire/record'
import type {
  LoginCodeSendRequest, LoginCodeVerifyRequest, LoginPasswordRequest, LoginResponse, SignupCodeSendRequest,
  SignupCodeVerifyRequest, SignupCodeVerifyResponse, SignupPhoneBindRequest, SignupSetupPasswordRequest,
  WeChatLoginRequest, WeChatLoginResponse,
} from '@/session/auth_records'

import { type Call, type Endpoint, Refusal } from '../endpoint'
import { type Account, hashPassword } from '../scene/accounts'
import type { Store } from '../space'
import { changeCrProfile } from '../world/care_receivers'

const find = (store: Store, key: 'phone' | 'openid', value: string) =>
  Object.values(store.accounts).find((account) => account[key] === value)

function open(store: Store, known: Partial<Account>): Account {
  const uuid = randomUUID()
  return store.accounts[uuid] = {
    uuid, phone: '', openid: '', passwordHash: '', registerType: 'phone', registeredAs: [], pendingTerms: [], ...known,
  }
}

/** A phone number belongs to one account, whatever its roles. */
export function checkFree(store: Store, me: Account, phone: string) {
  checkPhone(phone)
  if ((find(store, 'phone', phone) ?? me) !== me) throw new Refusal('该手机号已绑定其他账号')
}

export function bindPhone(store: Store, me: Account, phone: string) {
  checkFree(store, me, phone)
  me.phone = phone
  if (store.crProfiles[me.uuid]) changeCrProfile(store, me)
}

function checkPhone(phone: string) {
  if (!/^\+861\d{10}$/.test(phone)) throw new Refusal('请输入正确的手机号')
}

/** Every text message of the sandbox carries the same code. */
export function checkCode(code: string) {
  if (code !== '123456') throw new Refusal('验证码错误或已过期，请重新输入')
}

function signIn(account: Account, role: string): Wire<typeof LoginResponse> {
  account.token ??= randomUUID()
  const registered = account.registeredAs.includes(role)
  return {
    uuid: account.uuid,
    access_token: account.token,
    register_type: account.registerType,
    onboarding_status: registered,
    register_status: registered,
  }
}

export const accounts: Endpoint[] = [
  {
    method: 'POST', path: '/api/v1/login/phone/login-request', servers: ['cg', 'cr'], message: '验证码已发送',
    answer({ body }: Call<Wire<typeof LoginCodeSendRequest>>) {
      checkPhone(body.phone)
    },
  },
  {
    method: 'POST', path: '/api/v1/login/phone/login-phone', servers: ['cg', 'cr'], message: '登录成功',
    answer({ store, body }: Call<Wire<typeof LoginCodeVerifyRequest>>) {
      checkPhone(body.phone)
      checkCode(body.verification_code)
      return signIn(find(store, 'phone', body.phone) ?? open(store, { phone: body.phone }), body.role)
    },
  },
  {
    method: 'POST', path: '/api/v1/login/password', servers: ['cg', 'cr'], message: '登录成功',
    answer({ store, body }: Call<Wire<typeof LoginPasswordRequest>>) {
      const account = find(store, 'phone', body.phone)
      if (account?.passwordHash !== hashPassword(body.password, account?.uuid ?? '')) throw new Refusal('手机号或密码错误')
      return signIn(account, body.role)
    },
  },
  {
    // The code names the person: an `openid` of `scene/accounts.ts`, or else a new account.
    method: 'POST', path: '/api/v1/register/wechat/exchange', servers: ['cg'], message: '登录成功',
    answer({ store, body }: Call<Wire<typeof WeChatLoginRequest>>): Wire<typeof WeChatLoginResponse> {
      const openid = body.code
      if (!openid) throw new Refusal('微信授权失败，请重试')
      const known = find(store, 'openid', openid)
      const { access_token, ...rest } = signIn(known ?? open(store, { openid, registerType: 'wechat' }), body.role_name)
      return { ...rest, openid, token: access_token, token_expires_in: 2_592_000, is_new_user: !known }
    },
  },
  {
    method: 'POST', path: '/api/v1/register/phone/register', servers: ['cg'], message: '验证码已发送',
    answer({ store, body }: Call<Wire<typeof SignupCodeSendRequest>>) {
      checkPhone(body.phone)
      const owner = find(store, 'phone', body.phone)
      if (owner?.registeredAs.includes(body.role)) throw new Refusal('该手机号已注册，请直接登录')
    },
  },
  {
    method: 'POST', path: '/api/v1/register/phone/verify', servers: ['cg'], message: '验证成功',
    answer({ store, body }: Call<Wire<typeof SignupCodeVerifyRequest>>): Wire<typeof SignupCodeVerifyResponse> {
      checkPhone(body.phone)
      checkCode(body.verification_code)
      return { uuid: (find(store, 'phone', body.phone) ?? open(store, { phone: body.phone })).uuid }
    },
  },
  {
    method: 'POST', path: '/api/v1/register/phone/bind', servers: ['cg'], message: '绑定成功',
    answer({ store, me, body }: Call<Wire<typeof SignupPhoneBindRequest>>) {
      checkCode(body.code)
      if (me.phone && me.phone !== body.phone) throw new Refusal('请先验证当前手机号')
      bindPhone(store, me, body.phone)
    },
  },
  {
    method: 'POST', path: '/api/v1/register/password/set-password', servers: ['cg'], message: '密码设置成功',
    answer({ me, body }: Call<Wire<typeof SignupSetupPasswordRequest>>) {
      if (body.password.length < 8) throw new Refusal('密码长度至少8位')
      if (body.password !== body.confirm_password) throw new Refusal('两次输入的密码不匹配')
      me.passwordHash = hashPassword(body.password, me.uuid)
    },
  },
]
