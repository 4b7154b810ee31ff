import type { FromJson } from '@/core/network/api_response'
import { requiredDataOf } from '@/core/network/data_of'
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

  getCRHomeInfo(): Promise<CrHomeResponse> {
    return this.#get('/api/v1/user/main/cr/home', CrHomeResponse.read)
  }

  /** Which order is running, if any. Asked unseen, so a failure shows nothing either. */
  checkOrderProgress(): Promise<CrCheckOrderProgressResponse> {
    return this.#get('/api/v1/orders/cr/order/check-order', CrCheckOrderProgressResponse.read, false)
  }

  async #get<T>(path: string, fromJson: FromJson<T>, showErrorToast = true): Promise<T> {
    const queryParameters = { uuid: this.#uuid }
    return requiredDataOf(await this.#api.get(path, { queryParameters, fromJson, showErrorToast }))
  }
}

export const crHomeRepositoryProvider = provider((ref) =>
  new CRHomeRepository(ref.read(requestWrapperProvider), ref.watch(uuidProvider)))
