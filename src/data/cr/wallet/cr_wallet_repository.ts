import type { FromJson } from '@/core/network/api_response'
import { requiredDataOf } from '@/core/network/data_of'
import type { RequestWrapper } from '@/core/network/request_wrapper'
import { provider } from '@/core/state/provider'
import { type AuthorizedFee, AuthorizedFeeResponse } from '@/data/share/order/authorized_fee_records'
import { requestWrapperProvider } from '@/session/api_provider'
import { uuidProvider } from '@/session/auth_provider'

import { CrBillDetailResponse } from './cr_wallet_records'

/** The care receiver's money. */
export class CRWalletRepository {
  readonly #api: Pick<RequestWrapper, 'get'>
  readonly #uuid: string

  constructor(api: Pick<RequestWrapper, 'get'>, uuid: string) {
    this.#api = api
    this.#uuid = uuid
  }

  /** The kind of order goes back as the list of bills told it. */
  getCrBillDetail(orderId: string, orderType: string): Promise<CrBillDetailResponse> {
    return this.#get('/api/v1/payments/cr/bill-detail', CrBillDetailResponse.read, { order_id: orderId, order_type: orderType })
  }

  async getAuthorizedFee(orderId: string): Promise<readonly AuthorizedFee[]> {
    return (await this.#get('/api/v1/orders/cr/authorized-fee', AuthorizedFeeResponse.read, { id: orderId })).authorizedFees
  }

  async #get<T>(path: string, fromJson: FromJson<T>, query: Record<string, string> = {}): Promise<T> {
    return requiredDataOf(await this.#api.get(path, { queryParameters: { uuid: this.#uuid, ...query }, fromJson }))
  }
}

export const crWalletRepositoryProvider = provider((ref) =>
  new CRWalletRepository(ref.read(requestWrapperProvider), ref.watch(uuidProvider)))
