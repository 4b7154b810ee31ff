import { AppException } from '@/core/network/app_exception'
import { tellFailure } from '@/core/network/tell_failure'
import { nameOf, QLogger } from '@/core/services/q_logger'
import type { LocalStorageService } from '@/core/storage/local_storage_service'
import type { SecureStorage } from '@/platform/secure_storage'

import { guestUser, mergeUser, readStoredUser, type UserEntity } from './user_entity'

const USER = 'user_info'
const AGREEMENT = 'user_agreement_accepted'

/** One object for every such failure, so that the person reads of it only once. */
const notKept = new AppException('手机存储空间不足，下次打开时需要重新登录')

/** Stores who is signed in, and whether the agreement was accepted. No other code writes these two. */
export class UserStore {
  readonly #plain: LocalStorageService
  readonly #secure: SecureStorage
  /** The user while the app runs, even when the phone can't store them. */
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
      await this.#removeUser() // otherwise the next start would sign in the previous person
      tellFailure(notKept)
    }
    return user
  }

  /** Signs the person out. Fails when the phone can't delete them: the next start would sign them in again. */
  async forget(): Promise<void> {
    const known = this.#user
    this.#user = guestUser
    // Even then, a person with an unfinished sign-up is signed out, so that another account can sign in.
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

  /** An earlier version of the app stored the user unencrypted. */
  async #moveFromPlainStore(): Promise<string | null> {
    const stored = await this.#plain.getString(USER)
    if (stored === null) return null
    await this.#secure.write(USER, stored)
    await this.#plain.remove(USER)
    return stored
  }

  /** Returns whether the phone has deleted the user. */
  async #removeUser(): Promise<boolean> {
    const removals = await Promise.allSettled([this.#secure.remove(USER), this.#plain.remove(USER)])
    const failures = removals.filter((removal) => removal.status === 'rejected')
    for (const { reason } of failures) QLogger.e(`清除无效数据失败: ${reason}`)
    return failures.length === 0
  }
}
