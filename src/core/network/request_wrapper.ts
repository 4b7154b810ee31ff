import { QLogger } from '@/core/services/q_logger'
import { UIHelpers } from '@/core/services/ui_helpers'

import type { RequestOptions, TransportResponse } from './api_client'
import type { ApiResponse } from './api_response'
import type { ApiService, ListOptions, PostOptions, ReadOptions } from './api_service'
import { TransportFailure } from './transport'

/** What a person sees of a call. */
interface Shown {
  /** Covers the screen with this text while the call runs. */
  loadingMessage?: string
  /** Tells of a failure and of a refusal; on unless switched off. */
  showErrorToast?: boolean
}

interface ShownOfPost extends Shown {
  /** Tells the server's message of success too. */
  showSuccessToast?: boolean
}

async function watched<R>(call: () => Promise<R>, { loadingMessage, showErrorToast = true }: Shown): Promise<R> {
  const loading = loadingMessage === undefined ? null : UIHelpers.showLoading(loadingMessage)
  try {
    return await call()
  } catch (error) {
    const isTold = error instanceof TransportFailure && error.kind === 'expired'
    if (showErrorToast && !isTold) UIHelpers.showError('出错了，请稍后重试')
    throw error
  } finally {
    loading?.dismiss()
  }
}

async function enveloped<T>(call: () => Promise<ApiResponse<T>>, shown: ShownOfPost): Promise<ApiResponse<T>> {
  const response = await watched(call, shown)
  if (response.success) {
    if (shown.showSuccessToast) UIHelpers.showSuccess(response.message)
  } else if (shown.showErrorToast ?? true) {
    UIHelpers.showError(response.message)
    // The server's own words may repeat what a person typed.
    QLogger.e(`API错误详情: ${response.code}`)
  }
  return response
}

/**
 * The way of every repository to the servers. A refusal comes back as a response without `success`, and what it means
 * is for the caller to say; a call that failed throws. The raw calls hand over the answer as it came.
 */
export class RequestWrapper {
  readonly #service: ApiService

  constructor(service: ApiService) {
    this.#service = service
  }

  get<T>(path: string, options: ReadOptions<T> & Shown = {}): Promise<ApiResponse<T>> {
    return enveloped(() => this.#service.get(path, options), options)
  }

  getList<T>(path: string, options: ListOptions<T> & Shown): Promise<ApiResponse<T[]>> {
    return enveloped(() => this.#service.getList(path, options), options)
  }

  post<T>(path: string, options: PostOptions<T> & ShownOfPost = {}): Promise<ApiResponse<T>> {
    return enveloped(() => this.#service.post(path, options), options)
  }

  rawGet(path: string, options: Omit<RequestOptions, 'data'> & Shown = {}): Promise<TransportResponse> {
    return this.rawRequest('GET', path, options)
  }

  rawPost(path: string, options: RequestOptions & Shown = {}): Promise<TransportResponse> {
    return this.rawRequest('POST', path, options)
  }

  /** Takes an order; the page itself tells how that ended. */
  rawPut(path: string, options: RequestOptions = {}): Promise<TransportResponse> {
    return this.rawRequest('PUT', path, { ...options, loadingMessage: '接单中...', showErrorToast: false })
  }

  rawDelete(path: string, options: RequestOptions & Shown = {}): Promise<TransportResponse> {
    return this.rawRequest('DELETE', path, options)
  }

  rawRequest(method: string, path: string, options: RequestOptions & Shown = {}): Promise<TransportResponse> {
    return watched(() => this.#service.rawRequest(method, path, options), options)
  }
}
