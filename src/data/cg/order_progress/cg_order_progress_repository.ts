import type { RequestOptions } from '@/core/network/api_client'
import { parseList } from '@/core/network/api_response'
import { TransportFailure } from '@/core/network/app_exception'
import { dataOf, readableDataOf, requiredDataOf } from '@/core/network/data_of'
import type { RequestWrapper } from '@/core/network/request_wrapper'
import { provider } from '@/core/state/provider'
import { toServerTime } from '@/core/utils/date_texts'
import { type AuthorizedFee, AuthorizedFeeResponse } from '@/data/share/order/authorized_fee_records'
import { requestWrapperProvider } from '@/session/api_provider'
import { uuidProvider } from '@/session/auth_provider'

import {
  CgEmergencyCallRequest, CgExpenseRequestStatusResponse, type CgOrderConvertRequest,
  CgOrderExceptionRequest, CgOrderHospitalUpdateRequest, CgOrderServiceStatusResponse, CgOrderSetOutRequest,
  CgOrderStepRequest, CgOrderTask, CgOrderTaskCompleteRequest, CgOrderTaskCompleteResponse, CgOvertimeFeeResponse,
  CgRequestResponse, type CgWorkReport, CgWorkReportRequest,
} from './cg_order_progress_records'

const ORDERS = '/api/v1/orders/cg'
const PAYMENTS = '/api/v1/payments'

type Api = Pick<RequestWrapper, 'get' | 'getList' | 'post' | 'patch'>

function formOf(fields: Record<string, string | number>, files: Record<string, readonly File[]>): FormData {
  const form = new FormData()
  for (const [name, value] of Object.entries(fields)) form.set(name, String(value))
  for (const [name, list] of Object.entries(files)) for (const file of list) form.append(name, file)
  return form
}

/** The calls about one running order that its caregiver makes. */
export class CgOrderProgressRepository {
  readonly #api: Api
  readonly #uuid: string
  readonly #orderId: number

  constructor(api: Api, uuid: string, orderId: number) {
    this.#api = api
    this.#uuid = uuid
    this.#orderId = orderId
  }

  /** `isWhole` is false when the server sent tasks that can't be read: those are missing in `tasks`, or have no id. */
  async getOrderTasks(): Promise<{ readonly tasks: readonly CgOrderTask[]; readonly isWhole: boolean }> {
    const items = readableDataOf(await this.#api.getList<unknown>(this.#path('tasks'), {
      queryParameters: { uuid: this.#uuid }, fromJson: (item) => item,
    })) ?? []
    const tasks = parseList(items, CgOrderTask.read)
    return { tasks, isWhole: tasks.length === items.length && tasks.every(({ taskId }) => taskId > 0) }
  }

  /** Returns what the app has to do next, as in `CgOrderTaskCompleteResponse`. */
  async completeOrderTask(taskId: number): Promise<string | null> {
    return dataOf(await this.#api.post(this.#path(`tasks/${taskId}/complete`), {
      data: CgOrderTaskCompleteRequest.write({ ...this.#step, taskId }),
      fromJson: CgOrderTaskCompleteResponse.read,
      loadingMessage: '加载中...',
    }))?.action ?? null
  }

  setOut(trip: Omit<CgOrderSetOutRequest, 'uuid' | 'orderId'>): Promise<void> {
    return this.#post(this.#path('set-out'), CgOrderSetOutRequest.write({ ...this.#step, ...trip }))
  }

  startOrder(): Promise<void> {
    return this.#post(this.#path('start'), CgOrderStepRequest.write(this.#step))
  }

  /** Ends the order before its tasks are done. */
  async finishOrder(): Promise<void> {
    dataOf(await this.#api.patch(this.#path('finish'), {
      data: CgOrderStepRequest.write(this.#step), loadingMessage: '提交中...',
    }))
  }

  async emergencyCall(): Promise<void> {
    dataOf(await this.#api.post(this.#path('emergency_call'), {
      queryParameters: { order_id: this.#orderId },
      data: CgEmergencyCallRequest.write({ uuid: this.#uuid, callTime: toServerTime(new Date()) }),
      showErrorToast: false,
    }))
  }

  hospitalUpdate(hospital: Omit<CgOrderHospitalUpdateRequest, 'uuid'>): Promise<void> {
    return this.#post(
      this.#path('update-hospital-info'), CgOrderHospitalUpdateRequest.write({ uuid: this.#uuid, ...hospital }))
  }

  workReportUpload(taskId: number, report: CgWorkReport): Promise<void> {
    return this.#post(this.#path('work-report'), CgWorkReportRequest.write({ ...this.#step, taskId, ...report }))
  }

  async signatureUpload(taskId: number, signature: Blob): Promise<void> {
    const image = new File([signature], 'signature.png', { type: signature.type })
    dataOf(await this.#api.post(this.#path('signature'), {
      queryParameters: {
        uuid: this.#uuid, signature_time: toServerTime(new Date()), order_id: this.#orderId, task_id: taskId,
      },
      data: formOf({}, { signature_image: [image] }),
      loadingMessage: '上传中...',
    }))
  }

  /** Reports a problem. */
  sendOrderException(exception: string, { isReportAfterEnd = false } = {}): Promise<void> {
    return this.#post(`${ORDERS}/exception`, CgOrderExceptionRequest.write({
      exception, uuid: this.#uuid, id: this.#orderId, type: isReportAfterEnd ? 2 : 1,
    }), '提交中...')
  }

  /**
   * Asks the care receiver to turn the check-up into an accompaniment. Returns the id of this request, or `null` if the
   * server doesn't tell it.
   */
  async submitConvertRequest({ hospitalId, subjectName, conditionDescription }: CgOrderConvertRequest): Promise<number | null> {
    return dataOf(await this.#api.post(`${PAYMENTS}/orders/${this.#orderId}/convert-request`, {
      queryParameters: {
        order_id: this.#orderId, uuid: this.#uuid, hospital_id: hospitalId, subject_name: subjectName,
        condition_description: conditionDescription,
      },
      fromJson: CgRequestResponse.read,
      loadingMessage: '加载中...',
    }))?.id ?? null
  }

  /**
   * Asks the care receiver to pay for something during the visit. Returns the id of this request, or `null` if the server
   * doesn't tell it.
   */
  async submitExpenseRequest(name: string, amount: string, receipts: readonly File[]): Promise<number | null> {
    return dataOf(await this.#api.post(`${PAYMENTS}/orders/${this.#orderId}/expense-request`, {
      queryParameters: { order_id: this.#orderId },
      data: formOf({ uuid: this.#uuid, amount, name }, { receipt_images: receipts }),
      fromJson: CgRequestResponse.read,
      loadingMessage: '提交中...',
    }))?.id ?? null
  }

  async uploadExpenseReceipt(requestId: number, receipts: readonly File[]): Promise<void> {
    dataOf(await this.#api.post(`${PAYMENTS}/orders/${this.#orderId}/expense-images`, {
      data: formOf({ uuid: this.#uuid, expense_request_id: requestId, order_id: this.#orderId }, { receipt_images: receipts }),
      loadingMessage: '上传中...',
    }))
  }

  async getExpenseRequestStatus(requestId: number): Promise<CgExpenseRequestStatusResponse> {
    return requiredDataOf(await this.#api.get(`${PAYMENTS}/cg/expense-request/${requestId}`, {
      queryParameters: { uuid: this.#uuid }, fromJson: CgExpenseRequestStatusResponse.read, showErrorToast: false,
    }))
  }

  async getOvertimeFeeStatus(): Promise<CgOvertimeFeeResponse | null> {
    return readableDataOf(await this.#api.get(`${PAYMENTS}/cg/order/overtime_fee_status`, {
      queryParameters: this.#query, fromJson: CgOvertimeFeeResponse.read, showErrorToast: false,
    }))
  }

  /** After a `TransportFailure` the care receiver may have been asked all the same: `getOvertimeFeeStatus` tells. */
  async requestOvertimeFee(): Promise<CgOvertimeFeeResponse> {
    const asked = dataOf(await this.#api.post(`${PAYMENTS}/orders/${this.#orderId}/overtime-request`, {
      data: formOf({ uuid: this.#uuid }, {}), fromJson: CgOvertimeFeeResponse.read, holds: true,
    }))
    if (!asked) throw new TransportFailure('badResponse')
    return asked
  }

  async getOrderServiceStatus(): Promise<CgOrderServiceStatusResponse> {
    return requiredDataOf(await this.#api.get(`${ORDERS}/order/service_status`, {
      queryParameters: this.#query, fromJson: CgOrderServiceStatusResponse.read, showErrorToast: false,
    }))
  }

  async getAuthorizedFee(): Promise<readonly AuthorizedFee[]> {
    const answer = readableDataOf(await this.#api.get(`${ORDERS}/authorized-fee`, {
      queryParameters: { uuid: this.#uuid, id: this.#orderId }, fromJson: AuthorizedFeeResponse.read,
    }))
    return answer?.authorizedFees ?? []
  }

  get #step() {
    return { orderId: this.#orderId, uuid: this.#uuid }
  }

  get #query() {
    return { uuid: this.#uuid, order_id: this.#orderId }
  }

  #path(step: string): string {
    return `${ORDERS}/${this.#orderId}/${step}`
  }

  async #post(path: string, data: RequestOptions['data'], loadingMessage = '加载中...'): Promise<void> {
    dataOf(await this.#api.post(path, { data, loadingMessage }))
  }
}

export const cgOrderProgressRepositoryProvider = provider.family((ref, orderId: number) =>
  new CgOrderProgressRepository(ref.read(requestWrapperProvider), ref.watch(uuidProvider), orderId))
