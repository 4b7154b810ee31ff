import { isObject, parseList } from '@/core/network/api_response'
import { TransportFailure } from '@/core/network/app_exception'
import { dataOf, readableDataOf, requiredDataOf } from '@/core/network/data_of'
import type { RequestWrapper } from '@/core/network/request_wrapper'
import type { ListPage } from '@/core/state/paged_list'
import { provider } from '@/core/state/provider'
import { toDecimalString } from '@/core/utils/money'
import {
  CrServiceTypeResponse, daysOf, everything, type HistoryFilter, type ServiceKind,
} from '@/data/share/order/history_records'
import { type ListedBill, MyBillRecordResponse } from '@/data/share/pay/bill_records'
import { OrderTab } from '@/domain/order_type'
import { requestWrapperProvider } from '@/session/api_provider'
import { uuidProvider } from '@/session/auth_provider'

import { CgBillDetailResponse } from './cg_bill_records'
import { CgMyOrderResponse } from './cg_my_order_records'
import { CgOrderDetailResponse } from './cg_order_detail_records'
import { type CgOrderSettingItemRequest, CgOrderSettingRequest, CgOrderSettingsResponse } from './cg_order_setting_records'
import { CgNearbyOrderResponse, CgOrderTakeRequest, CgOrderTakeResponse } from './nearby_order_records'

const ORDERS = '/api/v1/orders/cg'
const NEARBY_PAGE = 20
const NEARBY_METRES = 100_000
const MY_ORDERS_PAGE = 10
const BILLS_PAGE = 10

/** Leaves out orders that can't be read. They still count when it decides whether there is another page. */
const readNearbyPage = (payload: unknown) => {
  // When the list is empty, the server may send its total without the list.
  const orders = isObject(payload) && 'total' in payload ? payload.data ?? [] : payload
  return {
    items: parseList(orders, CgNearbyOrderResponse.read),
    hasMore: parseList(orders, (order) => order).length >= NEARBY_PAGE,
  }
}

/** The orders that a caregiver can take or has taken, their bills, and the settings for taking orders. */
export class CgOrderRepository {
  readonly #api: Pick<RequestWrapper, 'get' | 'post' | 'put' | 'patch'>
  readonly #uuid: string

  constructor(api: Pick<RequestWrapper, 'get' | 'post' | 'put' | 'patch'>, uuid: string) {
    this.#api = api
    this.#uuid = uuid
  }

  /** The orders around a place that no caregiver has taken yet, the nearest first. Pages count from 1. */
  async getNearbyOrders(tab: OrderTab, page: number, place: { latitude: number; longitude: number }) {
    const orders = readableDataOf(await this.#api.get(`${ORDERS}/nearby`, {
      queryParameters: {
        uuid: this.#uuid,
        lat: toDecimalString(place.latitude),
        lon: toDecimalString(place.longitude),
        radius: NEARBY_METRES,
        pageIndex: page,
        pageCount: NEARBY_PAGE,
        type: tab === OrderTab.instant ? 1 : 2,
      },
      fromJson: readNearbyPage,
      showErrorToast: false,
    }))
    return orders ?? { items: [], hasMore: false }
  }

  /**
   * Returns whether this caregiver has the order now. When the server refuses, it fails with the server's sentence. After a
   * `TransportFailure` the caregiver may have the order all the same: `getMyOrders` tells.
   */
  async takeOrder(orderId: number): Promise<boolean> {
    const taken = dataOf(await this.#api.put(`${ORDERS}/${orderId}/take`, {
      data: CgOrderTakeRequest.write({ uuid: this.#uuid }),
      fromJson: CgOrderTakeResponse.read,
      loadingMessage: '接单中...',
      showErrorToast: false,
    }))
    if (!taken) throw new TransportFailure('badResponse')
    return taken.takeStatus
  }

  /** From now on this caregiver may take orders. Calling it twice does no harm. */
  startAccepting(): Promise<void> {
    return this.#switchAccepting('start', '开启接单中...')
  }

  stopAccepting(): Promise<void> {
    return this.#switchAccepting('stop', '停止接单中...')
  }

  async getOrderDetail(orderId: number): Promise<CgOrderDetailResponse> {
    return requiredDataOf(await this.#api.get(`${ORDERS}/order/${orderId}/detail`, {
      queryParameters: { uuid: this.#uuid }, fromJson: CgOrderDetailResponse.read,
    }))
  }

  /** This caregiver's orders, the newest first. Pages count from 1. `null` when the server answers without data. */
  async getMyOrders(page: number, filter: HistoryFilter = everything) {
    const { start, end } = daysOf(filter)
    const answer = readableDataOf(await this.#api.get(`${ORDERS}/my`, {
      queryParameters: {
        uuid: this.#uuid,
        pageIndex: page,
        pageCount: MY_ORDERS_PAGE,
        service_type: filter.serviceType || undefined,
        start_time: start,
        end_time: end,
      },
      fromJson: CgMyOrderResponse.read,
    }))
    return answer && { items: answer.orders, hasMore: answer.orders.length >= MY_ORDERS_PAGE }
  }

  /** The services by which the caregiver can filter their orders and bills. */
  async getServiceType(): Promise<ServiceKind[]> {
    return requiredDataOf(await this.#api.get(`${ORDERS}/get_service_type`, {
      queryParameters: { uuid: this.#uuid }, fromJson: CrServiceTypeResponse.read,
    })).typeList
  }

  /** What the caregiver has earned and paid, in the server's order. The rest is as for `getMyOrders`. */
  async getBillRecords(page: number, filter: HistoryFilter): Promise<ListPage<ListedBill> | null> {
    const { start = '', end = '' } = daysOf(filter)
    const answer = readableDataOf(await this.#api.get('/api/v1/payments/cg/bill-record', {
      queryParameters: {
        uuid: this.#uuid, page_index: page, page_count: BILLS_PAGE, start_time: start, end_time: end,
        service_type: filter.serviceType,
      },
      fromJson: MyBillRecordResponse.read,
    }))
    return answer && { items: answer.billRecords, total: answer.total }
  }

  async getBillDetail(orderId: string): Promise<CgBillDetailResponse> {
    return requiredDataOf(await this.#api.get('/api/v1/payments/cg/bill-detail', {
      queryParameters: { uuid: this.#uuid, id: orderId }, fromJson: CgBillDetailResponse.read,
    }))
  }

  /** An answer without data means that there are no settings. */
  async getOrderSettings(): Promise<CgOrderSettingsResponse> {
    return readableDataOf(await this.#api.get(`${ORDERS}/settings/taking_order`, {
      queryParameters: { uuid: this.#uuid }, fromJson: CgOrderSettingsResponse.read,
    })) ?? CgOrderSettingsResponse.read({})
  }

  async updateOrderSettings(settings: readonly CgOrderSettingItemRequest[]): Promise<void> {
    dataOf(await this.#api.patch(`${ORDERS}/settings/taking_order/update`, {
      data: CgOrderSettingRequest.write({ uuid: this.#uuid, settings }), loadingMessage: '提交中...',
    }))
  }

  async #switchAccepting(to: 'start' | 'stop', loadingMessage: string): Promise<void> {
    dataOf(await this.#api.post(`${ORDERS}/${to}-accepting`, { data: this.#uuid, loadingMessage }))
  }
}

export const cgOrderRepositoryProvider = provider((ref) =>
  new CgOrderRepository(ref.read(requestWrapperProvider), ref.watch(uuidProvider)))
