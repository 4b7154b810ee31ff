import { dataOf, requiredDataOf } from '@/core/network/data_of'
import type { RequestWrapper } from '@/core/network/request_wrapper'
import { provider } from '@/core/state/provider'
import type { PaymentMethod } from '@/data/share/pay/pay_records'
import { requestWrapperProvider } from '@/session/api_provider'
import { uuidProvider } from '@/session/auth_provider'

import {
  CrOrderExceptionRequest, CrOrderProgressResponse, CrOrderResearchRequest, CrOrderServiceStatusResponse,
  CrRequestAuthorizeRequest, CrRequestAuthorizeResponse, CrRequestRejectRequest,
} from './cr_order_progress_records'

const ORDERS = '/api/v1/orders/cr/order'
const PAYMENTS = '/api/v1/payments/cr'

interface Consent {
  requestId: number
  /** The server has a call of its own for the consent to overtime. */
  isOvertime: boolean
  method: Pick<PaymentMethod, 'id' | 'type'> | null
  checkupAccompanyUsed?: boolean
}

/** The calls about one running order that its care receiver makes. */
export class CrOrderProgressRepository {
  readonly #api: Pick<RequestWrapper, 'get' | 'post'>
  readonly #uuid: string
  readonly #orderId: number

  constructor(api: Pick<RequestWrapper, 'get' | 'post'>, uuid: string, orderId: number) {
    this.#api = api
    this.#uuid = uuid
    this.#orderId = orderId
  }

  async getOrderProgress(): Promise<CrOrderProgressResponse> {
    return requiredDataOf(await this.#api.get(`${ORDERS}/progress`, {
      queryParameters: this.#query, fromJson: CrOrderProgressResponse.read,
    }))
  }

  async getOrderServiceStatus(): Promise<CrOrderServiceStatusResponse> {
    return requiredDataOf(await this.#api.get(`${ORDERS}/service_status`, {
      queryParameters: this.#query, fromJson: CrOrderServiceStatusResponse.read, showErrorToast: false,
    }))
  }

  /** Ends the order. `isException`: the care receiver has reported a problem before, by `sendOrderException`. */
  async completeOrder({ isException = false } = {}): Promise<void> {
    dataOf(await this.#api.post(`${ORDERS}/complete`, {
      queryParameters: { uuid: this.#uuid, id: this.#orderId, type: isException ? 2 : 1 }, loadingMessage: '加载中...',
    }))
  }

  async sendOrderException(exception: string): Promise<void> {
    dataOf(await this.#api.post(`${ORDERS}/exception`, {
      data: CrOrderExceptionRequest.write({ uuid: this.#uuid, id: this.#orderId, type: 1, exception }),
      loadingMessage: '加载中...',
    }))
  }

  /** What the care receiver thinks of the service and of the caregiver. */
  async submitResearch(research: Omit<CrOrderResearchRequest, 'uuid' | 'orderId'>): Promise<void> {
    dataOf(await this.#api.post(`${ORDERS}/feedback`, {
      data: CrOrderResearchRequest.write({ uuid: this.#uuid, orderId: this.#orderId, ...research }),
      loadingMessage: '加载中...',
    }))
  }

  async requestAuthorize({ requestId, isOvertime, method, checkupAccompanyUsed }: Consent): Promise<CrRequestAuthorizeResponse | null> {
    return dataOf(await this.#api.post(`${PAYMENTS}/${isOvertime ? 'overtime' : 'expense'}-request/${requestId}/authorize`, {
      data: CrRequestAuthorizeRequest.write({
        uuid: this.#uuid, requestId, paymentId: method?.id, paymentType: method?.type, checkupAccompanyUsed,
      }),
      fromJson: CrRequestAuthorizeResponse.read,
      loadingMessage: '加载中...',
      showErrorToast: false,
    }))
  }

  async requestReject(requestId: number, rejectId: number): Promise<void> {
    dataOf(await this.#api.post(`${PAYMENTS}/expense-request/${requestId}/reject`, {
      data: CrRequestRejectRequest.write({ uuid: this.#uuid, requestId, rejectId }), loadingMessage: '加载中...',
    }))
  }

  get #query() {
    return { uuid: this.#uuid, order_id: this.#orderId }
  }
}

export const crOrderProgressRepositoryProvider = provider.family((ref, orderId: number) =>
  new CrOrderProgressRepository(ref.read(requestWrapperProvider), ref.watch(uuidProvider), orderId))
