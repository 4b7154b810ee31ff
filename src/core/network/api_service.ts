import type { ApiClient, QueryParameters, RequestOptions, TransportResponse } from './api_client'
import { type ApiResponse, type FromJson, isObject, parseList, readApiResponse, successOf } from './api_response'

export interface ReadOptions<T> {
  queryParameters?: QueryParameters
  /** Makes the payload of the answer; `read` of a declared record, as a rule. */
  fromJson?: FromJson<T>
}

export interface ListOptions<T> extends ReadOptions<T> {
  /** Makes one item of the list. */
  fromJson: FromJson<T>
}

export interface PostOptions<T> extends ReadOptions<T>, RequestOptions {
  /** False for an answer without envelope: the whole body is the payload. */
  useStandardResponse?: boolean
}

/** Turns answers into envelopes with a payload of the wanted type. */
export class ApiService {
  readonly #client: Pick<ApiClient, 'rawRequest'>

  constructor(client: Pick<ApiClient, 'rawRequest'>) {
    this.#client = client
  }

  async get<T>(path: string, { fromJson, queryParameters }: ReadOptions<T> = {}): Promise<ApiResponse<T>> {
    const { data } = await this.rawRequest('GET', path, { queryParameters })
    return readApiResponse(data, fromJson)
  }

  getList<T>(path: string, { fromJson, queryParameters }: ListOptions<T>): Promise<ApiResponse<T[]>> {
    return this.get(path, { queryParameters, fromJson: (payload) => parseList(payload, fromJson) })
  }

  async post<T>(path: string, options: PostOptions<T> = {}): Promise<ApiResponse<T>> {
    const { fromJson, useStandardResponse = true } = options
    const { data } = await this.rawRequest('POST', path, options)
    if (useStandardResponse) return readApiResponse(data, fromJson)
    return successOf(fromJson && isObject(data) ? fromJson(data) : null)
  }

  rawRequest(method: string, path: string, options?: RequestOptions): Promise<TransportResponse> {
    return this.#client.rawRequest(method, path, options)
  }
}
