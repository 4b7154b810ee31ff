import { Notifier } from '@/core/state/notifier'
import { QLogger } from '@/core/services/q_logger'
import type { UserRole } from '@/domain/user_role'
import { MethodChannel } from '@/platform/method_channel'

import type {
  LoginCodeSendRequest, LoginCodeVerifyRequest, LoginPasswordRequest, SignupCodeSendRequest, SignupCodeVerifyRequest,
  SignupPhoneBindRequest, SignupSetupPasswordRequest,
} from './auth_records'
import type { AuthRepository } from './auth_repository'
import { guestUser, type UserEntity } from './user_entity'

export interface AuthState {
  readonly user: UserEntity
  /** The account check runs; the guard holds every location still. */
  readonly initializing: boolean
  readonly isAgreementAccepted: boolean
  readonly showAgreementDialog: boolean
  readonly isCodeSent: boolean
  readonly isVerifySuccess: boolean
  readonly isPwdSetup: boolean
  readonly error: string | null
}

const initial: AuthState = {
  user: guestUser, initializing: false, isAgreementAccepted: false, showAgreementDialog: false,
  isCodeSent: false, isVerifySuccess: false, isPwdSetup: false, error: null,
}

/** Services that may see the device only after consent start this long after the account is known. */
const SERVICES_DELAY_MS = 300

const privacyChannel = new MethodChannel('com.quvo.app/privacy')

/** The one place that knows who is signed in. */
export class AuthNotifier extends Notifier<AuthState> {
  readonly #repository: AuthRepository
  readonly #startServices: () => Promise<void>
  readonly #forget: () => void
  #servicesStarted = false

  /** `startServices` runs once, after consent; `forget` empties what was kept of an unfinished sign-up. */
  constructor(repository: AuthRepository, startServices: () => Promise<void>, forget: () => void) {
    super(initial)
    this.#repository = repository
    this.#startServices = startServices
    this.#forget = forget
  }

  /** Asks for consent, or loads the stored user. Never fails. */
  async checkAuthStatus(): Promise<void> {
    this.update({ initializing: true, error: null })
    try {
      if (!(await this.#repository.isAgreementAccepted())) {
        this.update({ initializing: false, isAgreementAccepted: false, showAgreementDialog: true })
        return
      }
      await this.#tellHostOfConsent()
      await this.#loadUser()
      this.#startServicesSoon()
    } catch (error) {
      QLogger.e(`认证状态检查失败: ${error}`)
      this.update({ user: guestUser, initializing: false, error: '检查认证状态失败' })
    }
  }

  async acceptAgreement(): Promise<void> {
    try {
      await this.#tellHostOfConsent()
      await this.#repository.saveAgreementStatus(true)
      this.update({ initializing: true, isAgreementAccepted: true, showAgreementDialog: false })
      await this.#loadUser()
      this.#startServicesSoon()
    } catch (error) {
      this.update({ initializing: false, error: `保存协议状态失败: ${error}` })
      throw error
    }
  }

  rejectAgreement(): void {
    this.update({ showAgreementDialog: false, error: '需要接受用户协议才能使用应用' })
  }

  loginCodeSend(request: LoginCodeSendRequest): Promise<void> {
    return this.#attempt('isCodeSent', () => this.#repository.loginCodeSend(request))
  }

  signupCodeSend(request: SignupCodeSendRequest): Promise<void> {
    return this.#attempt('isCodeSent', () => this.#repository.signupCodeSend(request))
  }

  loginCodeVerify(request: LoginCodeVerifyRequest): Promise<void> {
    return this.#signIn(() => this.#repository.loginCodeVerify(request))
  }

  loginPassword(request: LoginPasswordRequest): Promise<void> {
    return this.#signIn(() => this.#repository.loginPassword(request))
  }

  weChatLogin(code: string, role: UserRole, state: string): Promise<void> {
    return this.#signIn(() => this.#repository.weChatLogin({ code, state, roleName: role }, role))
  }

  signupCodeVerify(request: SignupCodeVerifyRequest): Promise<void> {
    return this.#attempt('isVerifySuccess', () => this.#repository.signupCodeVerify(request))
  }

  signupPhoneBind(request: SignupPhoneBindRequest): Promise<void> {
    return this.#attempt(null, () => this.#repository.signupPhoneBind(request))
  }

  signupSetupPassword(request: SignupSetupPasswordRequest): Promise<void> {
    return this.#attempt('isPwdSetup', () => this.#repository.signupSetupPassword(request))
  }

  /** The last step of a registration: the server has accepted the user for this role. */
  async updateUserInfo(changes: { registerStatus?: boolean; role?: UserRole }): Promise<void> {
    try {
      this.update({ user: await this.#repository.updateUserInfo(changes) })
    } catch (error) {
      this.update({ error: String(error) })
      throw error
    }
  }

  /** Navigates nowhere: the guard and everything that belongs to the user follow the published state. */
  async logout(): Promise<void> {
    this.update({ error: null })
    try {
      await this.#repository.logout()
      this.#forget()
      this.update({ user: guestUser })
    } catch (error) {
      this.update({ error: String(error) })
      throw error
    }
  }

  #signIn(call: () => Promise<UserEntity>): Promise<void> {
    return this.#attempt('isVerifySuccess', () => {
      this.#forget()
      return call()
    })
  }

  /** The flag falls first, so that every success is a change that pages can hear, also right after another one. */
  async #attempt(
    flag: 'isCodeSent' | 'isVerifySuccess' | 'isPwdSetup' | null,
    call: () => Promise<UserEntity | void>,
  ): Promise<void> {
    this.update({ ...(flag && { [flag]: false }), error: null })
    try {
      const user = await call()
      this.update({ ...(user && { user }), ...(flag && { [flag]: true }) })
    } catch (error) {
      this.update({ error: String(error) })
      throw error
    }
  }

  async #loadUser(): Promise<void> {
    const user = await this.#repository.getCurrentUser().catch((error: unknown) => {
      QLogger.e(`❌ 用户认证检查失败: ${error}`)
      return guestUser
    })
    this.update({ user, initializing: false, isAgreementAccepted: true, showAgreementDialog: false })
  }

  async #tellHostOfConsent(): Promise<void> {
    await privacyChannel.invoke('setAgreePrivacy', true)
      .catch((error: unknown) => QLogger.e(`通知原生隐私协议失败: ${error}`))
  }

  #startServicesSoon(): void {
    setTimeout(() => {
      if (this.#servicesStarted) return
      this.#servicesStarted = true
      this.#startServices().catch((error: unknown) => QLogger.e(`三方 SDK 初始化失败: ${error}`))
    }, SERVICES_DELAY_MS)
  }
}
