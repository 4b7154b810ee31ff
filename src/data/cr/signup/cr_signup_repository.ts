import { dataOf } from '@/core/network/data_of'
import type { RequestWrapper } from '@/core/network/request_wrapper'
import { provider } from '@/core/state/provider'
import { requestWrapperProvider, uuidProvider } from '@/session/auth_provider'

import type { CrPromotionalCodeRequest, CrSignupInfoRequest } from './cr_signup_records'

/** The steps of a care receiver's registration; the profile is edited through the first of them too. */
export class CrSignupRepository {
  readonly #api: Pick<RequestWrapper, 'post'>
  readonly #uuid: string

  constructor(api: Pick<RequestWrapper, 'post'>, uuid: string) {
    this.#api = api
    this.#uuid = uuid
  }

  setBasicInfo(request: CrSignupInfoRequest): Promise<void> {
    return this.#post('basic-info', request)
  }

  /** Fails when the code is not valid. */
  promotionalVerify(request: CrPromotionalCodeRequest): Promise<void> {
    return this.#post('promotional-verify', request)
  }

  async #post(step: string, request: CrSignupInfoRequest | CrPromotionalCodeRequest): Promise<void> {
    const data = { uuid: this.#uuid, ...request }
    dataOf(await this.#api.post(`/api/v1/register/profile/cr/${step}`, { data, loadingMessage: '加载中...' }))
  }
}

export const crSignupRepositoryProvider = provider((ref) =>
  new CrSignupRepository(ref.read(requestWrapperProvider), ref.watch(uuidProvider)))
