import { dataOf, readableDataOf, requiredDataOf } from '@/core/network/data_of'
import type { RequestWrapper } from '@/core/network/request_wrapper'
import { provider } from '@/core/state/provider'
import type { PaymentMethod } from '@/data/share/pay/pay_records'
import { requestWrapperProvider } from '@/session/api_provider'
import { uuidProvider } from '@/session/auth_provider'

import {
  CgMyWalletResponse, CgPaymentDetailResponse, CgPaymentResponse, CgPaymentSetRequest, type CgPaymentSupportItem,
  CgPaymentSupportResponse, CgPaymentUnbindRequest, CgWithdrawalRequest,
} from './cg_wallet_records'

const PAYMENTS = '/api/v1/payments/cg'

/** What a caregiver has earned, and the accounts that it can go to. */
export class CgWalletRepository {
  readonly #api: Pick<RequestWrapper, 'get' | 'post'>
  readonly #uuid: string

  constructor(api: Pick<RequestWrapper, 'get' | 'post'>, uuid: string) {
    this.#api = api
    this.#uuid = uuid
  }

  /** `null` before there is any. */
  async getWalletInfo(): Promise<CgMyWalletResponse | null> {
    return readableDataOf(await this.#api.get(`${PAYMENTS}/wallet-info`, {
      queryParameters: { uuid: this.#uuid }, fromJson: CgMyWalletResponse.read,
    }))
  }

  async getPaymentMethod(): Promise<PaymentMethod[]> {
    const answer = readableDataOf(await this.#api.get(`${PAYMENTS}/methods`, {
      queryParameters: { uuid: this.#uuid }, fromJson: CgPaymentResponse.read,
    }))
    return answer?.paymentMethod ?? []
  }

  /** The kinds of accounts that can be added. */
  async getPayments(): Promise<CgPaymentSupportItem[]> {
    const answer = readableDataOf(await this.#api.get(`${PAYMENTS}/method-support`, {
      queryParameters: { uuid: this.#uuid }, fromJson: CgPaymentSupportResponse.read,
    }))
    return answer?.payment ?? []
  }

  async getPaymentDetail(id: number): Promise<CgPaymentDetailResponse> {
    return requiredDataOf(await this.#api.get(`${PAYMENTS}/method-detail`, {
      queryParameters: { uuid: this.#uuid, id }, fromJson: CgPaymentDetailResponse.read,
    }))
  }

  /** Where money goes unless something else is chosen. */
  async setPaymentMethod(id: number): Promise<void> {
    const data = CgPaymentSetRequest.write({ uuid: this.#uuid, id, default: true })
    dataOf(await this.#api.post(`${PAYMENTS}/method-set`, { data, holds: true }))
  }

  async unbindPaymentMethod(id: number): Promise<void> {
    const data = CgPaymentUnbindRequest.write({ uuid: this.#uuid, id })
    dataOf(await this.#api.post(`${PAYMENTS}/method-unbind`, { data }))
  }

  /** After a lost answer the money may be on its way all the same. */
  async toWithdrawal(withdrawal: Omit<CgWithdrawalRequest, 'uuid'>): Promise<void> {
    const data = CgWithdrawalRequest.write({ ...withdrawal, uuid: this.#uuid })
    dataOf(await this.#api.post(`${PAYMENTS}/withdrawal`, { data }))
  }
}

export const cgWalletRepositoryProvider = provider((ref) =>
  new CgWalletRepository(ref.read(requestWrapperProvider), ref.watch(uuidProvider)))
