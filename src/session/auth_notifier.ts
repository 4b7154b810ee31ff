import { QLogger } from '@/core/services/q_logger'
import { Notifier } from '@/core/state/notifier'
import type { UserRole } from '@/domain/user_role'
import { MethodChannel } from '@/platform/method_channel'

import type {
  LoginCodeSendRequest, LoginCodeVerifyRequest, LoginPasswordRequest, SignupCodeSendRequest, SignupCodeVerifyRequest,
  SignupPhoneBindRequest, SignupSetupPasswordRequest,
} from './auth_records'
import type { AuthRepository } from './auth_repository'
import { guestUser, type UserEntity } from './user_entity'
import type { UserStore } from './user_store'

export interface AuthState {
  readonly user: UserEntity
  /** Whose session has expired. Their pages wait for them to sign in again. */
  readonly awaited: UserEntity | null
  /** The account check runs; the guard holds every location still. */
  readonly initializing: boolean
  readonly isAgreementAccepted: boolean
  readonly showAgreementDialog: boolean
}

const initial: AuthState = {
  user: guestUser, awaited: null, initializing: false, isAgreementAccepted: false, showAgreementDialog: false,
}

const privacyChannel = new MethodChannel('com.quvo.app/privacy')

/**
 * The one place that knows who is signed in. Its calls fail with what went wrong, so that the page that made them can
 * act; everybody else follows the published user.
 */
export class AuthNotifier extends Notifier<AuthState> {
  readonly #store: UserStore
  readonly #calls: () => Promise<AuthRepository>
  readonly #forget: () => void

  /** `forget` empties what was kept of an unfinished sign-up. */
  constructor(store: UserStore, calls: () => Promise<AuthRepository>, forget: () => void) {
    super(initial)
    this.#store = store
    this.#calls = calls
    this.#forget = forget
  }

  /** Asks for consent, or loads the stored user. Never fails. */
  async checkAuthStatus(): Promise<void> {
    this.update({ initializing: true })
    if (await this.#store.isAgreementAccepted()) {
      this.#tellHostOfConsent()
      await this.#begin()
    } else {
      this.update({ initializing: false, isAgreementAccepted: false, showAgreementDialog: true })
    }
  }

  async acceptAgreement(): Promise<void> {
    this.#tellHostOfConsent()
    await this.#store.saveAgreementStatus(true)
    this.update({ initializing: true, isAgreementAccepted: true, showAgreementDialog: false })
    await this.#begin()
  }

  async loginCodeSend(request: LoginCodeSendRequest): Promise<void> {
    await (await this.#calls()).loginCodeSend(request)
  }

  async signupCodeSend(request: SignupCodeSendRequest): Promise<void> {
    await (await this.#calls()).signupCodeSend(request)
  }

  async signupSetupPassword(request: SignupSetupPasswordRequest): Promise<void> {
    await (await this.#calls()).signupSetupPassword(request)
  }

  async loginCodeVerify(request: LoginCodeVerifyRequest): Promise<void> {
    this.#forget()
    this.#enter(await (await this.#calls()).loginCodeVerify(request))
  }

  async loginPassword(request: LoginPasswordRequest): Promise<void> {
    this.#forget()
    this.#enter(await (await this.#calls()).loginPassword(request))
  }

  async weChatLogin(code: string, role: UserRole, state: string): Promise<void> {
    this.#forget()
    this.#enter(await (await this.#calls()).weChatLogin({ code, state, roleName: role }, role))
  }

  async signupCodeVerify(request: SignupCodeVerifyRequest): Promise<void> {
    this.#enter(await (await this.#calls()).signupCodeVerify(request))
  }

  async signupPhoneBind(request: SignupPhoneBindRequest): Promise<void> {
    this.update({ user: await (await this.#calls()).signupPhoneBind(request) })
  }

  /** What a server has accepted meanwhile, such as the user for a role, or another number. */
  async updateUserInfo(changes: { registerStatus?: boolean; role?: UserRole; phoneNumber?: string }): Promise<void> {
    this.update({ user: await this.#store.change(changes) })
  }

  /** Navigates nowhere: the guard and everything that belongs to the user follow the published state. */
  async logout(): Promise<void> {
    await this.#store.forget()
    this.#forget()
    this.#enter(guestUser)
  }

  /** A server no longer knows the token. Published at once, for all the calls that find out at the same time. */
  async expire(): Promise<void> {
    this.#forget()
    this.update({ user: guestUser, awaited: { ...this.state.user, accessToken: '' } })
    await this.#store.forget()
  }

  /** Nobody waits for the person any more whose session has expired. */
  giveUp(): void {
    this.update({ awaited: null })
  }

  #enter(user: UserEntity): void {
    this.update({ user, awaited: null })
  }

  async #begin(): Promise<void> {
    const user = await this.#store.getCurrentUser()
    this.update({ user, initializing: false, isAgreementAccepted: true, showAgreementDialog: false })
  }

  /** Whatever it answers, the start waits for nobody. */
  #tellHostOfConsent(): void {
    privacyChannel.invoke('setAgreePrivacy', true)
      .catch((error: unknown) => QLogger.e(`通知原生隐私协议失败: ${error}`))
  }
}
