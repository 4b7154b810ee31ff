import type { FromJson } from '@/core/network/api_response'
import { dataOf, readableDataOf, requiredDataOf } from '@/core/network/data_of'
import type { RequestWrapper } from '@/core/network/request_wrapper'
import { provider } from '@/core/state/provider'
import { requestWrapperProvider } from '@/session/api_provider'
import { uuidProvider } from '@/session/auth_provider'

import { CrMembershipAnnualFeeResponse, CrMembershipInfoResponse, CrMyMembershipResponse } from './cr_membership_records'

const MEMBERSHIP = '/api/v1/cr/user/membership'

/** The memberships on offer, and the benefits of the care receiver's own. To buy one, use `SharePayRepository`. */
export class CrMembershipRepository {
  readonly #api: Pick<RequestWrapper, 'get' | 'post'>
  readonly #uuid: string

  constructor(api: Pick<RequestWrapper, 'get' | 'post'>, uuid: string) {
    this.#api = api
    this.#uuid = uuid
  }

  getCrMembershipInfo(): Promise<CrMembershipInfoResponse> {
    return this.#get(`${MEMBERSHIP}/info`, CrMembershipInfoResponse.read)
  }

  /** `null` for a person without a membership. */
  async getCrMyMembershipInfo(): Promise<CrMyMembershipResponse | null> {
    return readableDataOf(await this.#api.get('/api/v1/cr/user/my_membership', {
      queryParameters: { uuid: this.#uuid }, fromJson: CrMyMembershipResponse.read,
    }))
  }

  getMembershipAnnualFee(id: number): Promise<CrMembershipAnnualFeeResponse> {
    return this.#get(`${MEMBERSHIP}/annual_fee`, CrMembershipAnnualFeeResponse.read, { id: String(id) })
  }

  /** Fails when the coupon is not valid. */
  async couponVerify(couponCode: string): Promise<void> {
    dataOf(await this.#api.post(`${MEMBERSHIP}/coupon-verify`, {
      queryParameters: { uuid: this.#uuid, coupon_code: couponCode },
    }))
  }

  async #get<T>(path: string, fromJson: FromJson<T>, query: Record<string, string> = {}): Promise<T> {
    return requiredDataOf(await this.#api.get(path, { queryParameters: { uuid: this.#uuid, ...query }, fromJson }))
  }
}

export const crMembershipRepositoryProvider = provider((ref) =>
  new CrMembershipRepository(ref.read(requestWrapperProvider), ref.watch(uuidProvider)))
