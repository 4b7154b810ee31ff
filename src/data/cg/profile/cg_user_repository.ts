import { requiredDataOf } from '@/core/network/data_of'
import type { RequestWrapper } from '@/core/network/request_wrapper'
import { provider } from '@/core/state/provider'
import { requestWrapperProvider } from '@/session/api_provider'
import { uuidProvider } from '@/session/auth_provider'

import { CgMineResponse } from './cg_user_records'

/** What the platform knows of a caregiver. */
export class CgUserRepository {
  readonly #api: Pick<RequestWrapper, 'get'>
  readonly #uuid: string

  constructor(api: Pick<RequestWrapper, 'get'>, uuid: string) {
    this.#api = api
    this.#uuid = uuid
  }

  /** As much of it as the head of a tab shows. */
  async getCGMineInfo(): Promise<CgMineResponse> {
    return requiredDataOf(await this.#api.get('/api/v1/main/cg/user', {
      queryParameters: { uuid: this.#uuid }, fromJson: CgMineResponse.read,
    }))
  }
}

export const cgUserRepositoryProvider = provider((ref) =>
  new CgUserRepository(ref.read(requestWrapperProvider), ref.watch(uuidProvider)))
