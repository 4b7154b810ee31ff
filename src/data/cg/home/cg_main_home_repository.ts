import { readableDataOf } from '@/core/network/data_of'
import type { RequestWrapper } from '@/core/network/request_wrapper'
import { provider } from '@/core/state/provider'
import { requestWrapperProvider } from '@/session/api_provider'
import { uuidProvider } from '@/session/auth_provider'

import { CgCheckOrderProgressResponse, CgMainHomeResponse } from './cg_home_records'

export class CgMainHomeRepository {
  readonly #api: Pick<RequestWrapper, 'get'>
  readonly #uuid: string

  constructor(api: Pick<RequestWrapper, 'get'>, uuid: string) {
    this.#api = api
    this.#uuid = uuid
  }

  /** `null` when the server has nothing to show yet, such as for a person who has just signed up. */
  async getCGMainHome(): Promise<CgMainHomeResponse | null> {
    return readableDataOf(await this.#api.get('/api/v1/main/cg/home', {
      queryParameters: { uuid: this.#uuid }, fromJson: CgMainHomeResponse.read,
    }))
  }

  /** Which order is running; id 0 when none is. */
  async checkOrderProgress(): Promise<{ orderId: number; serviceName: string }> {
    const running = readableDataOf(await this.#api.get('/api/v1/orders/cg/check-order', {
      queryParameters: { uuid: this.#uuid }, fromJson: CgCheckOrderProgressResponse.read, showErrorToast: false,
    }))
    return { orderId: running?.orderId ?? 0, serviceName: running?.serviceName ?? '' }
  }
}

export const cgMainHomeRepositoryProvider = provider((ref) =>
  new CgMainHomeRepository(ref.read(requestWrapperProvider), ref.watch(uuidProvider)))
