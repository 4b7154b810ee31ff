import { readableDataOf, requiredDataOf } from '@/core/network/data_of'
import type { RequestWrapper } from '@/core/network/request_wrapper'
import { provider } from '@/core/state/provider'
import { requestWrapperProvider } from '@/session/api_provider'
import { uuidProvider } from '@/session/auth_provider'

import { CrCheckOrderProgressResponse, CrHomeResponse } from './cr_home_records'

export class CRHomeRepository {
  readonly #api: Pick<RequestWrapper, 'get'>
  readonly #uuid: string

  constructor(api: Pick<RequestWrapper, 'get'>, uuid: string) {
    this.#api = api
    this.#uuid = uuid
  }

  /** `null` when the server has nothing to show yet, such as for a person who has just signed up. */
  async getCRHomeInfo(): Promise<CrHomeResponse | null> {
    return readableDataOf(await this.#api.get('/api/v1/user/main/cr/home', {
      queryParameters: { uuid: this.#uuid }, fromJson: CrHomeResponse.read,
    }))
  }

  /** Which order is running, if any. The person doesn't see this call, so its failure shows no toast. */
  async checkOrderProgress(): Promise<CrCheckOrderProgressResponse> {
    return requiredDataOf(await this.#api.get('/api/v1/orders/cr/order/check-order', {
      queryParameters: { uuid: this.#uuid }, fromJson: CrCheckOrderProgressResponse.read, showErrorToast: false,
    }))
  }
}

export const crHomeRepositoryProvider = provider((ref) =>
  new CRHomeRepository(ref.read(requestWrapperProvider), ref.watch(uuidProvider)))
