import type { FromJson } from '@/core/network/api_response'
import { dataOf, readableDataOf, requiredDataOf } from '@/core/network/data_of'
import type { RequestWrapper } from '@/core/network/request_wrapper'
import { provider } from '@/core/state/provider'
import { type AuthorizedFee, AuthorizedFeeResponse } from '@/data/share/order/authorized_fee_records'
import { requestWrapperProvider } from '@/session/api_provider'
import { uuidProvider } from '@/session/auth_provider'

import {
  CrBillDetailResponse, CrMyWalletResponse, CrPasswordSendCodeRequest, CrPasswordSetRequest, CrPasswordVerifyCodeRequest,
  CrPasswordVerifyCodeResponse, CrPaymentMethodDetailResponse, CrSetDefaultMethodRequest, type PasswordChange,
} from './cr_wallet_records'

const LOADING = '加载中...'

/** The care receiver's wallet, payment methods, payment password and bills. */
export class CRWalletRepository {
  readonly #api: Pick<RequestWrapper, 'get' | 'post'>
  readonly #uuid: string

  constructor(api: Pick<RequestWrapper, 'get' | 'post'>, uuid: string) {
    this.#api = api
    this.#uuid = uuid
  }

  /** `null` while the care receiver has no wallet yet. */
  async getCRMyWalletInfo(): Promise<CrMyWalletResponse | null> {
    return readableDataOf(await this.#api.get('/api/v1/payments/cr/wallet-info', {
      queryParameters: { uuid: this.#uuid }, fromJson: CrMyWalletResponse.read,
    }))
  }

  getCRPaymentMethodDetail(id: number): Promise<CrPaymentMethodDetailResponse> {
    return this.#get('/api/v1/payments/cr/method-detail', CrPaymentMethodDetailResponse.read, { id: String(id) })
  }

  /** The app offers this method first from now on. */
  async setCRPaymentMethod(methodId: number): Promise<void> {
    const data = CrSetDefaultMethodRequest.write({ uuid: this.#uuid, methodId, default: true })
    dataOf(await this.#api.post('/api/v1/payments/cr/method-set', { data, loadingMessage: LOADING }))
  }

  async passwordSendCode(verificationType: PasswordChange): Promise<void> {
    const data = CrPasswordSendCodeRequest.write({ uuid: this.#uuid, forceResend: false, verificationType })
    dataOf(await this.#api.post('/api/v1/payments/cr/password/send-code', { data, loadingMessage: LOADING }))
  }

  /** Returns the `verificationId` for `passwordSet`. `null` counts as a failed check. */
  async passwordVerifyCode(code: string, verificationType: PasswordChange): Promise<number | null> {
    return dataOf(await this.#api.post('/api/v1/payments/cr/password/verify-code', {
      data: CrPasswordVerifyCodeRequest.write({ uuid: this.#uuid, verificationType, code }),
      fromJson: CrPasswordVerifyCodeResponse.read,
      loadingMessage: LOADING,
    }))?.verificationId ?? null
  }

  async passwordSet(password: string, verificationId: number): Promise<void> {
    const data = CrPasswordSetRequest.write({ uuid: this.#uuid, password, confirmPassword: password, verificationId })
    dataOf(await this.#api.post('/api/v1/payments/cr/password/set', { data, loadingMessage: LOADING }))
  }

  /** `orderType` is the `order_type` that came with the bill in the list. */
  getCrBillDetail(orderId: string, orderType: string): Promise<CrBillDetailResponse> {
    return this.#get('/api/v1/payments/cr/bill-detail', CrBillDetailResponse.read, { order_id: orderId, order_type: orderType })
  }

  async getAuthorizedFee(orderId: string): Promise<readonly AuthorizedFee[]> {
    const answer = readableDataOf(await this.#api.get('/api/v1/orders/cr/authorized-fee', {
      queryParameters: { uuid: this.#uuid, id: orderId }, fromJson: AuthorizedFeeResponse.read,
    }))
    return answer?.authorizedFees ?? []
  }

  async #get<T>(path: string, fromJson: FromJson<T>, query: Record<string, string> = {}): Promise<T> {
    return requiredDataOf(await this.#api.get(path, { queryParameters: { uuid: this.#uuid, ...query }, fromJson }))
  }
}

export const crWalletRepositoryProvider = provider((ref) =>
  new CRWalletRepository(ref.read(requestWrapperProvider), ref.watch(uuidProvider)))
