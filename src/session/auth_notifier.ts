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
  /** The person whose session has expired. Their open pages wait until they have signed in again. */
  readonly awaited: UserEntity | null
  /** Whether the app is still finding out who is signed in. Until it knows, the guard redirects nobody. */
  readonly initializing: boolean
  readonly isAgreementAccepted: boolean
  readonly showAgreementDialog: boolean
}

const initial: AuthState = {
  user: guestUser, awaited: null, initializing: false, isAgreementAccepted: false, showAgreementDialog: false,
}

const privacyChannel = new MethodChannel('com.quvo.app/privacy')

/**
 * The only place that knows who is signed in. When a call fails, the page that made it gets the error. All other code
 * follows the user in the state.
 */
export class AuthNotifier extends Notifier<AuthState> {
  readonly #store: UserStore
  readonly #calls: () => Promise<AuthRepository>
  readonly #forget: () => void

  /** `forget` clears what the app keeps of an unfinished sign-up. */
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

  /** Keeps a change that a server has already accepted, such as the registration for a role, or a new phone number. */
  async updateUserInfo(changes: { registerStatus?: boolean; role?: UserRole; phoneNumber?: string }): Promise<void> {
    this.update({ user: await this.#store.change(changes) })
  }

  /** Opens no page itself: the guard, and all state that belongs to the person, react to the change. */
  async logout(): Promise<void> {
    await this.#store.forget()
    this.#forget()
    this.#enter(guestUser)
  }

  /** A server no longer accepts the token. The state changes first of all, since several calls may find out at once. */
  async expire(): Promise<void> {
    this.#forget()
    this.update({ user: guestUser, awaited: { ...this.state.user, accessToken: '' } })
    await this.#store.forget()
  }

  /** The app no longer waits for the person whose session has expired. */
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

  /** The start of the app doesn't wait for the host's answer. */
  #tellHostOfConsent(): void {
    privacyChannel.invoke('setAgreePrivacy', true)
      .catch((error: unknown) => QLogger.e(`通知原生隐私协议失败: ${error}`))
  }
}
