import { AppException } from '@/core/network/app_exception'
import { tellFailure } from '@/core/network/tell_failure'
import { nameOf, QLogger } from '@/core/services/q_logger'
import type { LocalStorageService } from '@/core/storage/local_storage_service'
import type { SecureStorage } from '@/platform/secure_storage'

import { guestUser, mergeUser, readStoredUser, type UserEntity } from './user_entity'

const USER = 'user_info'
const AGREEMENT = 'user_agreement_accepted'

/** Told once, however often it happens. */
const notKept = new AppException('手机存储空间不足，下次打开时需要重新登录')

/** Keeps who is signed in and whether the agreement was accepted, and is the only one to write either. */
export class UserStore {
  readonly #plain: LocalStorageService
  readonly #secure: SecureStorage
  /** For as long as the app runs, whatever the phone keeps. */
  #user: UserEntity | null = null

  constructor(plain: LocalStorageService, secure: SecureStorage) {
    this.#plain = plain
    this.#secure = secure
  }

  async getCurrentUser(): Promise<UserEntity> {
    this.#user ??= await this.#readUser()
    return this.#user
  }

  async change(news: Partial<UserEntity>): Promise<UserEntity> {
    const user = mergeUser(await this.getCurrentUser(), news)
    this.#user = user
    try {
      await this.#secure.write(USER, JSON.stringify(user))
    } catch (error) {
      QLogger.e(`保存用户信息失败: ${nameOf(error)}`)
      await this.#removeUser() // or the next start would bring back the previous person
      tellFailure(notKept)
    }
    return user
  }

  /** Fails when the phone keeps them all the same: the next start would bring them back. */
  async forget(): Promise<void> {
    const known = this.#user
    this.#user = guestUser
    // An unfinished sign-up makes way for the next account in any case.
    if (await this.#removeUser() || !known?.registerStatus) return
    this.#user = known
    throw new Error('The phone still keeps the account')
  }

  async isAgreementAccepted(): Promise<boolean> {
    return (await this.#plain.getBool(AGREEMENT)) ?? false
  }

  saveAgreementStatus(accepted: boolean): Promise<void> {
    return this.#plain.setBool(AGREEMENT, accepted)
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

  /** Whether the phone has let go of them. */
  async #removeUser(): Promise<boolean> {
    const removals = await Promise.allSettled([this.#secure.remove(USER), this.#plain.remove(USER)])
    const failures = removals.filter((removal) => removal.status === 'rejected')
    for (const { reason } of failures) QLogger.e(`清除无效数据失败: ${reason}`)
    return failures.length === 0
  }
}
