import { dataOf, requiredDataOf } from '@/core/network/data_of'
import type { RequestWrapper } from '@/core/network/request_wrapper'
import { provider } from '@/core/state/provider'
import { avatarForm } from '@/data/share/profile/avatar_form'
import { requestWrapperProvider } from '@/session/api_provider'
import { uuidProvider } from '@/session/auth_provider'

import { CgMineResponse, CgMyLevelResponse, CgUserInfoResponse, type MyLevel } from './cg_user_records'

/** What the platform knows of a caregiver. They change it through `CgSignupRepository`. */
export class CgUserRepository {
  readonly #api: Pick<RequestWrapper, 'get' | 'post'>
  readonly #uuid: string

  constructor(api: Pick<RequestWrapper, 'get' | 'post'>, uuid: string) {
    this.#api = api
    this.#uuid = uuid
  }

  /** As much of it as the head of a tab shows. */
  async getCGMineInfo(): Promise<CgMineResponse> {
    return requiredDataOf(await this.#api.get('/api/v1/main/cg/user', {
      queryParameters: { uuid: this.#uuid }, fromJson: CgMineResponse.read,
    }))
  }

  /** All that they have told of themselves; it comes without an envelope. */
  async getCGUserInfo(): Promise<CgUserInfoResponse> {
    return requiredDataOf(await this.#api.get('/api/v1/profile/cg/user/info', {
      queryParameters: { uuid: this.#uuid }, fromJson: CgUserInfoResponse.read, useStandardResponse: false,
    }))
  }

  async getCGMyLevel(): Promise<MyLevel[]> {
    const { list } = requiredDataOf(await this.#api.get('/api/v1/profile/cg/mine/level', {
      queryParameters: { uuid: this.#uuid }, fromJson: CgMyLevelResponse.read,
    }))
    return list ?? []
  }

  async uploadCGAvatar(picture: File): Promise<void> {
    dataOf(await this.#api.post('/api/v1/onboarding/cg/upload-avatar', {
      queryParameters: { uuid: this.#uuid }, data: avatarForm(this.#uuid, picture),
    }))
  }
}

export const cgUserRepositoryProvider = provider((ref) =>
  new CgUserRepository(ref.read(requestWrapperProvider), ref.watch(uuidProvider)))
