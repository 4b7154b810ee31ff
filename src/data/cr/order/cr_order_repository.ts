import { ApiConfig } from '@/core/network/api_config'
import type { FromJson } from '@/core/network/api_response'
import { dataOf, readableDataOf, requiredDataOf } from '@/core/network/data_of'
import type { RequestWrapper } from '@/core/network/request_wrapper'
import type { ListPage } from '@/core/state/paged_list'
import { provider } from '@/core/state/provider'
import { CrServiceTypeResponse, daysOf, type HistoryFilter, type ServiceKind } from '@/data/share/order/history_records'
import { type ListedBill, MyBillRecordResponse } from '@/data/share/pay/bill_records'
import { CrPaymentResponse, type PaymentMethod } from '@/data/share/pay/pay_records'
import { requestWrapperProvider } from '@/session/api_provider'
import { uuidProvider } from '@/session/auth_provider'

import { CrMyOrderResponse, type MyOrderItem } from './cr_my_order_records'
import { CrOrderDetailResponse } from './cr_order_detail_records'
import { CrOrderFeeDetailsResponse, CrOrderSubmitRequest, CrOrderSubmitResponse } from './cr_order_form_records'
import { CrOrderInfoResponse, Hospital } from './cr_order_info_records'

const MY_ORDERS_PAGE = 20
const BILLS_PAGE = 20

type Api = Pick<RequestWrapper, 'get' | 'getList' | 'post'>

/** The region in which a hospital is searched. Without names, the search covers all regions. */
interface HospitalPlace {
  provinceName?: string | null
  cityName?: string | null
}

/** The orders and bills of a care receiver, and all that they need to place an order. */
export class CrOrderRepository {
  readonly #api: Api
  readonly #uuid: string

  constructor(api: Api, uuid: string) {
    this.#api = api
    this.#uuid = uuid
  }

  getOrderInfo(serviceId: string): Promise<CrOrderInfoResponse> {
    return this.#get('/api/v1/orders/cr/order', CrOrderInfoResponse.read, { service_id: serviceId })
  }

  async getOrderFeeDetails(order: CrOrderSubmitRequest): Promise<CrOrderFeeDetailsResponse> {
    return requiredDataOf(await this.#api.post('/api/v1/orders/cr/order/fee-details', {
      data: this.#written(order), fromJson: CrOrderFeeDetailsResponse.read, showErrorToast: false,
    }))
  }

  /**
   * Creates an order that waits for its payment, and returns its id. `null` means that the order exists, but the server
   * didn't tell its id. After a `TransportFailure` the order may exist, too.
   */
  async orderSubmit(order: CrOrderSubmitRequest): Promise<number | null> {
    return dataOf(await this.#api.post('/api/v1/orders/cr/order/submit', {
      data: this.#written(order), fromJson: CrOrderSubmitResponse.read, loadingMessage: '订单创建中...',
    }))?.orderId ?? null
  }

  /** Caregivers use this search, too, so the address names the care receivers' server. */
  async getHospitalSuggest(keyword: string, { provinceName, cityName }: HospitalPlace = {}): Promise<Hospital[]> {
    return dataOf(await this.#api.getList(`${ApiConfig.crBaseUrl}/api/v1/orders/cr/hospital/search-suggest`, {
      queryParameters: { uuid: this.#uuid, keyword, province_name: provinceName, city_name: cityName },
      fromJson: Hospital.read,
    })) ?? []
  }

  /** The care receiver's orders, the newest first. Pages count from 1. `null` when the server answers without data. */
  async getMyOrders(page: number, filter: HistoryFilter): Promise<ListPage<MyOrderItem> | null> {
    const { start, end } = daysOf(filter)
    const answer = readableDataOf(await this.#api.get('/api/v1/orders/cr/order/myorders', {
      queryParameters: {
        uuid: this.#uuid, pageIndex: page, pageCount: MY_ORDERS_PAGE, service_type: filter.serviceType,
        start_time: start ?? null, end_time: end ?? null,
      },
      fromJson: CrMyOrderResponse.read,
    }))
    return answer && { items: answer.orders, total: answer.total }
  }

  /** What the care receiver has paid and got back, in the server's order. The rest is as for `getMyOrders`. */
  async getBillRecords(page: number, filter: HistoryFilter): Promise<ListPage<ListedBill> | null> {
    const { start, end } = daysOf(filter)
    const answer = readableDataOf(await this.#api.get('/api/v1/payments/cr/bill-record', {
      queryParameters: {
        uuid: this.#uuid, page_index: page, page_count: BILLS_PAGE, start_time: start, end_time: end,
        service_type: filter.serviceType,
      },
      fromJson: MyBillRecordResponse.read,
    }))
    return answer && { items: answer.billRecords, total: answer.total }
  }

  getOrderDetail(orderId: number): Promise<CrOrderDetailResponse> {
    return this.#get(`/api/v1/orders/cr/order/${orderId}/detail`, CrOrderDetailResponse.read, { order_id: String(orderId) })
  }

  async cancelOrder(orderId: number): Promise<void> {
    dataOf(await this.#api.post('/api/v1/orders/cr/order/cancel', {
      queryParameters: { uuid: this.#uuid, id: orderId }, loadingMessage: '加载中...',
    }))
  }

  /** The services by which the care receiver can filter their orders and bills. */
  async getServiceType(): Promise<ServiceKind[]> {
    return (await this.#get('/api/v1/orders/cr/get_service_type', CrServiceTypeResponse.read)).typeList
  }

  async getPaymentMethod(): Promise<PaymentMethod[]> {
    const answer = readableDataOf(await this.#api.get('/api/v1/payments/cr/methods', {
      queryParameters: { uuid: this.#uuid }, fromJson: CrPaymentResponse.read,
    }))
    return answer?.paymentMethod ?? []
  }

  #written(order: CrOrderSubmitRequest) {
    return CrOrderSubmitRequest.write({ ...order, uuid: this.#uuid })
  }

  async #get<T>(path: string, fromJson: FromJson<T>, query: Record<string, string> = {}): Promise<T> {
    return requiredDataOf(await this.#api.get(path, { queryParameters: { uuid: this.#uuid, ...query }, fromJson }))
  }
}

export const crOrderRepositoryProvider = provider((ref) =>
  new CrOrderRepository(ref.read(requestWrapperProvider), ref.watch(uuidProvider)))
