import { QLogger } from '@/core/services/q_logger'
import { UIHelpers } from '@/core/services/ui_helpers'

import type { RequestOptions, TransportResponse } from './api_client'
import type { ApiResponse } from './api_response'
import type { ApiService, ListOptions, ReadOptions, WriteMethod, WriteOptions } from './api_service'
import { tellFailure } from './tell_failure'

/** What a person sees of a call. */
interface Shown {
  /** Shown above the page while the call runs. A write keeps people from pressing anything meanwhile, a read doesn't. */
  loadingMessage?: string
  /** Whether a toast tells of a failure or a refusal. On unless switched off. */
  showErrorToast?: boolean
}

interface ShownOfWrite extends Shown {
  /** Whether a toast shows the server's message after a success, too. */
  showSuccessToast?: boolean
  /** Keeps people from pressing anything even without `loadingMessage`. The pressed button shows that the call runs. */
  holds?: true
}

/** Shows the toast in a later task: a page that shows the failure in its own place calls `markTold` before that. */
function tellSoon(error: unknown, { showErrorToast = true }: Shown): void {
  if (showErrorToast) setTimeout(() => tellFailure(error))
}

async function watched<R>(call: () => Promise<R>, shown: ShownOfWrite, isWrite: boolean): Promise<R> {
  const { loadingMessage, holds } = shown
  const loading = loadingMessage || holds ? UIHelpers.showLoading(loadingMessage ?? '', { holds: isWrite }) : null
  try {
    return await call()
  } catch (error) {
    tellSoon(error, shown)
    throw error
  } finally {
    loading?.dismiss()
  }
}

async function enveloped<T>(
  call: () => Promise<ApiResponse<T>>, shown: ShownOfWrite, isWrite = false,
): Promise<ApiResponse<T>> {
  const response = await watched(call, shown, isWrite)
  if (response.refusal) {
    // The server's own words may repeat what a person typed.
    QLogger.e(`API错误详情: ${response.code}`)
    tellSoon(response.refusal, shown)
  } else if (shown.showSuccessToast) UIHelpers.showSuccess(response.message)
  return response
}

/**
 * Every repository calls the servers through this. If a server refuses, the response has a `refusal`, which `dataOf`
 * throws. If no usable answer comes, the call itself throws. A toast tells of both, unless the caller shows it.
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

  post<T>(path: string, options?: WriteOptions<T> & ShownOfWrite): Promise<ApiResponse<T>> {
    return this.#write('POST', path, options)
  }

  put<T>(path: string, options?: WriteOptions<T> & ShownOfWrite): Promise<ApiResponse<T>> {
    return this.#write('PUT', path, options)
  }

  patch<T>(path: string, options?: WriteOptions<T> & ShownOfWrite): Promise<ApiResponse<T>> {
    return this.#write('PATCH', path, options)
  }

  delete<T>(path: string, options?: WriteOptions<T> & ShownOfWrite): Promise<ApiResponse<T>> {
    return this.#write('DELETE', path, options)
  }

  /** For other servers than ours: the answer as it came. */
  rawGet(path: string, options: Omit<RequestOptions, 'data'> & Shown = {}): Promise<TransportResponse> {
    return watched(() => this.#service.rawRequest('GET', path, options), options, false)
  }

  #write<T>(method: WriteMethod, path: string, options: WriteOptions<T> & ShownOfWrite = {}): Promise<ApiResponse<T>> {
    return enveloped(() => this.#service.write(method, path, options), options, true)
  }
}
