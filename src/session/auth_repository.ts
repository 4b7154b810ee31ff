import { ApiConfig } from '@/core/network/api_config'
import { AppException } from '@/core/network/app_exception'
import type { RequestWrapper } from '@/core/network/request_wrapper'
import { QLogger } from '@/core/services/q_logger'
import { UIHelpers } from '@/core/services/ui_helpers'
import type { LocalStorageService } from '@/core/storage/local_storage_service'
import { getUserRoleSafely, type UserRole } from '@/domain/user_role'
import type { SecureStorage } from '@/platform/secure_storage'

import {
  type LoginCodeSendRequest, type LoginCodeVerifyRequest, type LoginPasswordRequest, LoginResponse,
  type SignupCodeSendRequest, type SignupCodeVerifyRequest, SignupCodeVerifyResponse, type SignupPhoneBindRequest,
  type SignupSetupPasswordRequest, type WeChatLoginRequest, WeChatLoginResponse,
} from './auth_records'
import { guestUser, mergeUser, readStoredUser, type UserEntity } from './user_entity'

const USER = 'user_info'
const AGREEMENT = 'user_agreement_accepted'

interface Call<T> {
  data: object
  fromJson?: (json: unknown) => T
  loadingMessage?: string
  failure: string
}

/** All calls about the account, and the only writer of the stored user and of the stored consent. */
export class AuthRepository {
  readonly #plain: LocalStorageService
  readonly #secure: SecureStorage
  readonly #api: RequestWrapper

  constructor(plain: LocalStorageService, secure: SecureStorage, api: RequestWrapper) {
    this.#plain = plain
    this.#secure = secure
    this.#api = api
  }

  async loginCodeSend(data: LoginCodeSendRequest): Promise<void> {
    await this.#post('/api/v1/login/phone/login-request', { data, loadingMessage: '正在发送...', failure: '发送失败' })
  }

  async loginCodeVerify(data: LoginCodeVerifyRequest): Promise<UserEntity> {
    if (!data.verificationCode) throw new AppException('验证码不能为空')
    return this.#login('/api/v1/login/phone/login-phone', data)
  }

  async loginPassword(data: LoginPasswordRequest): Promise<UserEntity> {
    if (!data.phone || !data.password) throw new AppException('邮箱和密码不能为空')
    return this.#login('/api/v1/login/password', data)
  }

  async weChatLogin(data: WeChatLoginRequest, role: UserRole): Promise<UserEntity> {
    const answer = await this.#post(`${ApiConfig.cgBaseUrl}/api/v1/register/wechat/exchange`, {
      data, fromJson: WeChatLoginResponse.read, loadingMessage: '授权中...', failure: '微信登录失败', silentSuccess: true,
    })
    const { uuid, openid, token, registerType, onboardingStatus, registerStatus } = this.#required(answer)
    return this.#change({
      uuid, openid, accessToken: token, registerType, onboardingStatus, registerStatus, role: registerStatus ? role : 'guest',
    })
  }

  async signupCodeSend(data: SignupCodeSendRequest): Promise<void> {
    await this.#post(`${ApiConfig.cgBaseUrl}/api/v1/register/phone/register`, { data, failure: '发送失败' })
  }

  async signupCodeVerify(data: SignupCodeVerifyRequest): Promise<UserEntity> {
    if (!data.verificationCode) throw new AppException('验证码不能为空')
    const answer = await this.#post(`${ApiConfig.cgBaseUrl}/api/v1/register/phone/verify`, {
      data, fromJson: SignupCodeVerifyResponse.read, failure: '验证失败',
    })
    return this.#change({ uuid: answer?.uuid ?? undefined, phoneNumber: data.phone })
  }

  async signupPhoneBind(data: SignupPhoneBindRequest): Promise<UserEntity> {
    await this.#post(`${ApiConfig.cgBaseUrl}/api/v1/register/phone/bind`, { data, failure: '绑定失败' })
    return this.#change({ phoneNumber: data.phone })
  }

  async signupSetupPassword(data: SignupSetupPasswordRequest): Promise<void> {
    await this.#post(`${ApiConfig.cgBaseUrl}/api/v1/register/password/set-password`, { data, failure: '密码设置失败' })
  }

  async getCurrentUser(): Promise<UserEntity> {
    try {
      const stored = (await this.#secure.read(USER)) ?? (await this.#moveFromPlainStore())
      return stored ? readStoredUser(stored) : guestUser
    } catch (error) {
      QLogger.e(`读取用户信息失败: ${error}`)
      await this.#removeUser()
      return guestUser
    }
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
    return this.#removeUser()
  }

  async #login(path: string, data: LoginCodeVerifyRequest | LoginPasswordRequest): Promise<UserEntity> {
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
      phoneNumber: data.phone,
      // Whoever is not registered for the chosen role is a guest until then.
      role: registerStatus ? getUserRoleSafely(data.role) : 'guest',
    })
  }

  async #post<T>(
    path: string,
    { failure, loadingMessage = '加载中...', silentSuccess = false, ...call }: Call<T> & { silentSuccess?: boolean },
  ): Promise<T | null> {
    const { success, message, data } = await this.#api.post(path, { ...call, loadingMessage, showSuccessToast: !silentSuccess })
    if (success) return data
    QLogger.e(`${failure}: ${path}`)
    throw new AppException(message)
  }

  #required<T>(data: T | null): T {
    if (data !== null) return data
    const message = '登录失败，请稍后重试'
    UIHelpers.showError(message) // in place of the server's word of success, which is on the screen already
    throw new AppException(message)
  }

  async #change(news: Partial<UserEntity>): Promise<UserEntity> {
    const user = mergeUser(await this.getCurrentUser(), news)
    await this.#secure.write(USER, JSON.stringify(user))
    return user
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
