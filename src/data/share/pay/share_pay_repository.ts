import { ApiConfig } from '@/core/network/api_config'
import { dataOf } from '@/core/network/data_of'
import type { RequestWrapper } from '@/core/network/request_wrapper'
import { provider } from '@/core/state/provider'
import { requestWrapperProvider } from '@/session/api_provider'
import { uuidProvider } from '@/session/auth_provider'

import {
  AlipayAuthResponse, AlipayRechargeRequest, CrExecutePaymentResponse, CrMembershipExecutePaymentRequest,
  CrOrderExecutePaymentRequest, CrVerifyPasswordRequest, CrWalletRechargeResponse,
} from './pay_records'

type Api = Pick<RequestWrapper, 'get' | 'post'>

/** Takes payments, or gives what Alipay needs to take them. When the server refuses, a call fails with its sentence. */
export class SharePayRepository {
  readonly #api: Api
  readonly #uuid: string

  constructor(api: Api, uuid: string) {
    this.#api = api
    this.#uuid = uuid
  }

  async verifyPassword(password: string): Promise<void> {
    const data = CrVerifyPasswordRequest.write({ uuid: this.#uuid, password })
    dataOf(await this.#api.post('/api/v1/payments/cr/password/verify', { data, loadingMessage: '请求中...' }))
  }

  async executePayment(payment: Omit<CrOrderExecutePaymentRequest, 'uuid'>): Promise<CrExecutePaymentResponse | null> {
    return dataOf(await this.#api.post('/api/v1/payments/cr/execute-payment', {
      data: CrOrderExecutePaymentRequest.write({ ...payment, uuid: this.#uuid }),
      fromJson: CrExecutePaymentResponse.read,
      loadingMessage: '请求中...',
    }))
  }

  async membershipExecutePayment(
    payment: Omit<CrMembershipExecutePaymentRequest, 'uuid'>,
  ): Promise<CrExecutePaymentResponse | null> {
    return dataOf(await this.#api.post('/api/v1/cr/user/membership/execute-payment', {
      data: CrMembershipExecutePaymentRequest.write({ ...payment, uuid: this.#uuid }),
      fromJson: CrExecutePaymentResponse.read,
      loadingMessage: '请求中...',
    }))
  }

  /** For putting money into a care receiver's wallet. Only the caregivers' server has this call. */
  async getWalletRechargeInfo(amount: number): Promise<CrWalletRechargeResponse | null> {
    return dataOf(await this.#api.post(`${ApiConfig.cgBaseUrl}/api/v1/alipay/wallet/recharge`, {
      data: AlipayRechargeRequest.write({ uuid: this.#uuid, amount, role: 'cr' }),
      fromJson: CrWalletRechargeResponse.read,
      loadingMessage: '请求中...',
    }))
  }

  async getAlipayAuthInfo(): Promise<AlipayAuthResponse | null> {
    return dataOf(await this.#api.get('/api/v1/alipay/payout-methods/auth-url', {
      queryParameters: { uuid: this.#uuid }, fromJson: AlipayAuthResponse.read, loadingMessage: '加载中...',
    }))
  }

  /** Fails until the caregiver has agreed to payouts in Alipay. The failure shows no toast. */
  async getAuthResult(): Promise<void> {
    dataOf(await this.#api.get('/api/v1/alipay/payout-methods/auth-result', {
      queryParameters: { uuid: this.#uuid }, loadingMessage: '加载中...', showErrorToast: false,
    }))
  }
}

export const sharePayRepositoryProvider = provider((ref) =>
  new SharePayRepository(ref.read(requestWrapperProvider), ref.watch(uuidProvider)))
