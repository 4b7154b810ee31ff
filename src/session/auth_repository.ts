import { ApiConfig } from '@/core/network/api_config'
import { AppException, TransportFailure } from '@/core/network/app_exception'
import { dataOf } from '@/core/network/data_of'
import type { RequestWrapper } from '@/core/network/request_wrapper'
import { tellFailure } from '@/core/network/tell_failure'
import { QLogger } from '@/core/services/q_logger'
import type { Written } from '@/core/wire/readers'
import { getUserRoleSafely, type UserRole } from '@/domain/user_role'

import {
  LoginCodeSendRequest, LoginCodeVerifyRequest, LoginPasswordRequest, LoginResponse, SignupCodeSendRequest,
  SignupCodeVerifyRequest, SignupCodeVerifyResponse, SignupPhoneBindRequest, SignupSetupPasswordRequest,
  WeChatLoginRequest, WeChatLoginResponse,
} from './auth_records'
import type { UserEntity } from './user_entity'
import type { UserStore } from './user_store'

interface Call<T> {
  data: Written
  fromJson?: (json: unknown) => T
  loadingMessage?: string
  showSuccessToast?: boolean
  failure: string
}

/** All calls about the account. Each stores its changes to the user before it returns. */
export class AuthRepository {
  readonly #store: UserStore
  readonly #api: RequestWrapper

  constructor(store: UserStore, api: RequestWrapper) {
    this.#store = store
    this.#api = api
  }

  async loginCodeSend(request: LoginCodeSendRequest): Promise<void> {
    await this.#post('/api/v1/login/phone/login-request', {
      data: LoginCodeSendRequest.write(request), loadingMessage: '正在发送...', failure: '发送失败',
    })
  }

  async loginCodeVerify(request: LoginCodeVerifyRequest): Promise<UserEntity> {
    if (!request.verificationCode) throw new AppException('验证码不能为空')
    return this.#login('/api/v1/login/phone/login-phone', request, LoginCodeVerifyRequest.write(request))
  }

  async loginPassword(request: LoginPasswordRequest): Promise<UserEntity> {
    if (!request.phone || !request.password) throw new AppException('邮箱和密码不能为空')
    return this.#login('/api/v1/login/password', request, LoginPasswordRequest.write(request))
  }

  async weChatLogin(request: WeChatLoginRequest, role: UserRole): Promise<UserEntity> {
    const answer = await this.#post(`${ApiConfig.cgBaseUrl}/api/v1/register/wechat/exchange`, {
      data: WeChatLoginRequest.write(request), fromJson: WeChatLoginResponse.read,
      loadingMessage: '授权中...', failure: '微信登录失败', showSuccessToast: false,
    })
    const { uuid, openid, token, registerType, onboardingStatus, registerStatus } = this.#required(answer)
    return this.#store.change({
      uuid, openid, accessToken: token, registerType, onboardingStatus, registerStatus, role: registerStatus ? role : 'guest',
    })
  }

  async signupCodeSend(request: SignupCodeSendRequest): Promise<void> {
    await this.#post(`${ApiConfig.cgBaseUrl}/api/v1/register/phone/register`, {
      data: SignupCodeSendRequest.write(request), failure: '发送失败',
    })
  }

  async signupCodeVerify(request: SignupCodeVerifyRequest): Promise<UserEntity> {
    if (!request.verificationCode) throw new AppException('验证码不能为空')
    const answer = await this.#post(`${ApiConfig.cgBaseUrl}/api/v1/register/phone/verify`, {
      data: SignupCodeVerifyRequest.write(request), fromJson: SignupCodeVerifyResponse.read, failure: '验证失败',
    })
    // Without a uuid, the next step would set the password of the previous person.
    return this.#store.change({ uuid: this.#required(answer?.uuid || null), phoneNumber: request.phone })
  }

  async signupPhoneBind(request: SignupPhoneBindRequest): Promise<UserEntity> {
    await this.#post(`${ApiConfig.cgBaseUrl}/api/v1/register/phone/bind`, {
      data: SignupPhoneBindRequest.write(request), failure: '绑定失败',
    })
    return this.#store.change({ phoneNumber: request.phone })
  }

  async signupSetupPassword(request: SignupSetupPasswordRequest): Promise<void> {
    await this.#post(`${ApiConfig.cgBaseUrl}/api/v1/register/password/set-password`, {
      data: SignupSetupPasswordRequest.write(request), failure: '密码设置失败',
    })
  }

  async #login(path: string, { phone, role }: LoginCodeSendRequest, data: Written): Promise<UserEntity> {
    const answer = await this.#post(path, {
      data, fromJson: LoginResponse.read, loadingMessage: '登录中...', failure: '登录失败',
    })
    const { uuid, accessToken, registerType, onboardingStatus, registerStatus } = this.#required(answer)
    return this.#store.change({
      uuid: uuid ?? '',
      accessToken: accessToken ?? '',
      registerType: registerType ?? '',
      onboardingStatus: onboardingStatus ?? false,
      registerStatus: registerStatus ?? false,
      phoneNumber: phone,
      // A person is a guest until they have registered for the chosen role.
      role: registerStatus ? getUserRoleSafely(role) : 'guest',
    })
  }

  async #post<T>(path: string, { failure, ...call }: Call<T>): Promise<T | null> {
    const send = () => this.#api.post(path, { loadingMessage: '加载中...', showSuccessToast: true, ...call })
    const response = await send().catch((error: unknown) => {
      // The session of an unfinished sign-up may have expired. These calls need no session, so this one is sent again.
      if (error instanceof TransportFailure && error.kind === 'expired') return send()
      throw error
    })
    if (response.refusal) QLogger.e(`${failure}: ${path}`)
    return dataOf(response)
  }

  #required<T>(data: T | null): T {
    if (data !== null) return data
    const failure = new AppException('登录失败，请稍后重试')
    tellFailure(failure) // replaces the server's message of success, which the screen already shows
    throw failure
  }
}
