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

/** The caregiver's wallet, and the accounts to which they can withdraw money. */
export class CgWalletRepository {
  readonly #api: Pick<RequestWrapper, 'get' | 'post'>
  readonly #uuid: string

  constructor(api: Pick<RequestWrapper, 'get' | 'post'>, uuid: string) {
    this.#api = api
    this.#uuid = uuid
  }

  /** `null` while the caregiver has no wallet yet. */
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

  /** The kinds of accounts that the caregiver can add. */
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

  /** Makes this the account to which money goes unless the caregiver chooses another one. */
  async setPaymentMethod(id: number): Promise<void> {
    const data = CgPaymentSetRequest.write({ uuid: this.#uuid, id, default: true })
    dataOf(await this.#api.post(`${PAYMENTS}/method-set`, { data, holds: true }))
  }

  async unbindPaymentMethod(id: number): Promise<void> {
    const data = CgPaymentUnbindRequest.write({ uuid: this.#uuid, id })
    dataOf(await this.#api.post(`${PAYMENTS}/method-unbind`, { data }))
  }

  /** After a lost answer, the money may be on its way all the same. */
  async toWithdrawal(withdrawal: Omit<CgWithdrawalRequest, 'uuid'>): Promise<void> {
    const data = CgWithdrawalRequest.write({ ...withdrawal, uuid: this.#uuid })
    dataOf(await this.#api.post(`${PAYMENTS}/withdrawal`, { data }))
  }
}

export const cgWalletRepositoryProvider = provider((ref) =>
  new CgWalletRepository(ref.read(requestWrapperProvider), ref.watch(uuidProvider)))
