import { ApiConfig } from '@/core/network/api_config'
import { AppException } from '@/core/network/app_exception'
import { dataOf } from '@/core/network/data_of'
import type { RequestWrapper } from '@/core/network/request_wrapper'
import { tellFailure } from '@/core/network/tell_failure'
import { nameOf, QLogger } from '@/core/services/q_logger'
import type { LocalStorageService } from '@/core/storage/local_storage_service'
import type { Written } from '@/core/wire/readers'
import { getUserRoleSafely, type UserRole } from '@/domain/user_role'
import type { SecureStorage } from '@/platform/secure_storage'

import {
  LoginCodeSendRequest, LoginCodeVerifyRequest, LoginPasswordRequest, LoginResponse, SignupCodeSendRequest,
  SignupCodeVerifyRequest, SignupCodeVerifyResponse, SignupPhoneBindRequest, SignupSetupPasswordRequest,
  WeChatLoginRequest, WeChatLoginResponse,
} from './auth_records'
import { guestUser, mergeUser, readStoredUser, type UserEntity } from './user_entity'

const USER = 'user_info'
const AGREEMENT = 'user_agreement_accepted'

/** Told once, however often it happens. */
const notKept = new AppException('手机存储空间不足，下次打开时需要重新登录')

interface Call<T> {
  data: Written
  fromJson?: (json: unknown) => T
  loadingMessage?: string
  failure: string
}

/** All calls about the account, and the only writer of the stored user and of the stored consent. */
export class AuthRepository {
  readonly #plain: LocalStorageService
  readonly #secure: SecureStorage
  readonly #api: RequestWrapper
  /** For as long as the app runs, whatever the phone keeps. */
  #user: UserEntity | null = null

  constructor(plain: LocalStorageService, secure: SecureStorage, api: RequestWrapper) {
    this.#plain = plain
    this.#secure = secure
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
      loadingMessage: '授权中...', failure: '微信登录失败', silentSuccess: true,
    })
    const { uuid, openid, token, registerType, onboardingStatus, registerStatus } = this.#required(answer)
    return this.#change({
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
    // Without one, the password that comes next would be that of whoever was here before.
    return this.#change({ uuid: this.#required(answer?.uuid || null), phoneNumber: request.phone })
  }

  async signupPhoneBind(request: SignupPhoneBindRequest): Promise<UserEntity> {
    await this.#post(`${ApiConfig.cgBaseUrl}/api/v1/register/phone/bind`, {
      data: SignupPhoneBindRequest.write(request), failure: '绑定失败',
    })
    return this.#change({ phoneNumber: request.phone })
  }

  async signupSetupPassword(request: SignupSetupPasswordRequest): Promise<void> {
    await this.#post(`${ApiConfig.cgBaseUrl}/api/v1/register/password/set-password`, {
      data: SignupSetupPasswordRequest.write(request), failure: '密码设置失败',
    })
  }

  async getCurrentUser(): Promise<UserEntity> {
    this.#user ??= await this.#readUser()
    return this.#user
  }

  updateUserInfo(changes: { registerStatus?: boolean; role?: UserRole }): Promise<UserEntity> {
    return this.#change(changes)
  }

  async isAgreementAccepted(): Promise<boolean> {
    return (await this.#plain.getBool(AGREEMENT)) ?? false
  }

  saveAgreementStatus(accepted: boolean): Promise<void> {
    return this.#plain.setBool(AGREEMENT, accepted)
  }

  logout(): Promise<void> {
    this.#user = guestUser
    return this.#removeUser()
  }

  async #login(path: string, { phone, role }: LoginCodeSendRequest, data: Written): Promise<UserEntity> {
    const answer = await this.#post(path, {
      data, fromJson: LoginResponse.read, loadingMessage: '登录中...', failure: '登录失败',
    })
    const { uuid, accessToken, registerType, onboardingStatus, registerStatus } = this.#required(answer)
    return this.#change({
      uuid: uuid ?? '',
      accessToken: accessToken ?? '',
      registerType: registerType ?? '',
      onboardingStatus: onboardingStatus ?? false,
      registerStatus: registerStatus ?? false,
      phoneNumber: phone,
      // Whoever is not registered for the chosen role is a guest until then.
      role: registerStatus ? getUserRoleSafely(role) : 'guest',
    })
  }

  async #post<T>(
    path: string,
    { failure, loadingMessage = '加载中...', silentSuccess = false, ...call }: Call<T> & { silentSuccess?: boolean },
  ): Promise<T | null> {
    const response = await this.#api.post(path, { ...call, loadingMessage, showSuccessToast: !silentSuccess })
    if (response.refusal) QLogger.e(`${failure}: ${path}`)
    return dataOf(response)
  }

  #required<T>(data: T | null): T {
    if (data !== null) return data
    const failure = new AppException('登录失败，请稍后重试')
    tellFailure(failure) // in place of the server's word of success, which is on the screen already
    throw failure
  }

  async #change(news: Partial<UserEntity>): Promise<UserEntity> {
    const user = mergeUser(await this.getCurrentUser(), news)
    this.#user = user
    try {
      await this.#secure.write(USER, JSON.stringify(user))
    } catch (error) {
      QLogger.e(`保存用户信息失败: ${nameOf(error)}`)
      await this.#removeUser() // or the next start would bring back whoever was here before
      tellFailure(notKept)
    }
    return user
  }

  async #readUser(): Promise<UserEntity> {
    try {
      const stored = (await this.#secure.read(USER)) ?? (await this.#moveFromPlainStore())
      return stored ? readStoredUser(stored) : guestUser
    } catch (error) {
      QLogger.e(`读取用户信息失败: ${nameOf(error)}`)
      await this.#removeUser()
      return guestUser
    }
  }

  /** An earlier version kept the user unencrypted. */
  async #moveFromPlainStore(): Promise<string | null> {
    const stored = await this.#plain.getString(USER)
    if (stored === null) return null
    await this.#secure.write(USER, stored)
    await this.#plain.remove(USER)
    return stored
  }

  async #removeUser(): Promise<void> {
    const removals = await Promise.allSettled([this.#secure.remove(USER), this.#plain.remove(USER)])
    for (const removal of removals) {
      if (removal.status === 'rejected') QLogger.e(`清除无效数据失败: ${removal.reason}`)
    }
  }
}
