import { dataOf, requiredDataOf } from '@/core/network/data_of'
import type { RequestWrapper } from '@/core/network/request_wrapper'
import { provider } from '@/core/state/provider'
import { CrMineResponse } from '@/data/cr/home/cr_home_records'
import { avatarForm } from '@/data/share/profile/avatar_form'
import { requestWrapperProvider } from '@/session/api_provider'
import { uuidProvider } from '@/session/auth_provider'

import { CrUserInfoResponse } from './cr_profile_records'

/** The care receiver's profile. To change it, use `CrSignupRepository.setBasicInfo`. */
export class CRUserRepository {
  readonly #api: Pick<RequestWrapper, 'get' | 'post'>
  readonly #uuid: string

  constructor(api: Pick<RequestWrapper, 'get' | 'post'>, uuid: string) {
    this.#api = api
    this.#uuid = uuid
  }

  async getCRUserInfo(): Promise<CrUserInfoResponse> {
    return requiredDataOf(await this.#api.get('/api/v1/user/profile/cr/info', {
      queryParameters: { uuid: this.#uuid }, fromJson: CrUserInfoResponse.read,
    }))
  }

  /** The part of the profile that the top of a tab shows. */
  async getCRMineInfo(): Promise<CrMineResponse> {
    return requiredDataOf(await this.#api.get('/api/v1/user/main/cr/user', {
      queryParameters: { uuid: this.#uuid }, fromJson: CrMineResponse.read,
    }))
  }

  async uploadCRAvatar(picture: File): Promise<void> {
    dataOf(await this.#api.post('/api/v1/register/profile/onboarding/cr/upload-avatar', {
      queryParameters: { uuid: this.#uuid }, data: avatarForm(this.#uuid, picture),
    }))
  }
}

export const crUserRepositoryProvider = provider((ref) =>
  new CRUserRepository(ref.read(requestWrapperProvider), ref.watch(uuidProvider)))
