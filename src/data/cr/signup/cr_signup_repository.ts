import { dataOf } from '@/core/network/data_of'
import type { RequestWrapper } from '@/core/network/request_wrapper'
import { provider } from '@/core/state/provider'
import type { Written } from '@/core/wire/readers'
import type { Only } from '@/core/wire/record'
import { requestWrapperProvider } from '@/session/api_provider'
import { uuidProvider } from '@/session/auth_provider'

import { CrPromotionalCodeRequest, CrSignupInfoRequest } from './cr_signup_records'

/** The steps of a care receiver's registration. Editing the profile uses `setBasicInfo`, too. */
export class CrSignupRepository {
  readonly #api: Pick<RequestWrapper, 'post'>
  readonly #uuid: string

  constructor(api: Pick<RequestWrapper, 'post'>, uuid: string) {
    this.#api = api
    this.#uuid = uuid
  }

  setBasicInfo<Info>(info: Only<Omit<CrSignupInfoRequest, 'uuid'>, Info>): Promise<void> {
    return this.#post('basic-info', CrSignupInfoRequest.write({ uuid: this.#uuid, ...info }))
  }

  /** Fails when the code is not valid. */
  promotionalVerify(promotionalCode: string): Promise<void> {
    return this.#post('promotional-verify', CrPromotionalCodeRequest.write({ uuid: this.#uuid, promotionalCode }))
  }

  async #post(step: string, data: Written): Promise<void> {
    dataOf(await this.#api.post(`/api/v1/register/profile/cr/${step}`, { data, loadingMessage: '加载中...' }))
  }
}

export const crSignupRepositoryProvider = provider((ref) =>
  new CrSignupRepository(ref.read(requestWrapperProvider), ref.watch(uuidProvider)))
