import type { ApiClient, QueryParameters, RequestOptions, TransportResponse } from './api_client'
import { type ApiResponse, type FromJson, isObject, parseList, readApiResponse } from './api_response'
import { TransportFailure } from './app_exception'

export interface ReadOptions<T> {
  queryParameters?: QueryParameters
  /** Makes the payload out of the answer's data. It is usually the `read` of a `record`. */
  fromJson?: FromJson<T>
  /** False where the server sends no envelope: the whole body is the payload. A refusal has its envelope all the same. */
  useStandardResponse?: boolean
}

export interface ListOptions<T> extends ReadOptions<T> {
  /** Makes one item of the list. */
  fromJson: FromJson<T>
}

export interface WriteOptions<T> extends ReadOptions<T>, RequestOptions {}

/** The methods that change something at a server. */
export type WriteMethod = 'POST' | 'PUT' | 'PATCH' | 'DELETE'

function responseOf<T>(body: unknown, { fromJson, useStandardResponse = true }: ReadOptions<T>): ApiResponse<T> {
  const isRefusal = isObject(body) && body.success === false
  return readApiResponse(useStandardResponse || isRefusal ? body : { data: body }, fromJson)
}

/** Reads the envelope of every answer, and makes its payload. */
export class ApiService {
  readonly #client: Pick<ApiClient, 'rawRequest'>

  constructor(client: Pick<ApiClient, 'rawRequest'>) {
    this.#client = client
  }

  /** Throws when the answer is empty: that doesn't mean that the server has no data. */
  async get<T>(path: string, { queryParameters, ...reading }: ReadOptions<T> = {}): Promise<ApiResponse<T>> {
    const { data } = await this.rawRequest('GET', path, { queryParameters })
    const isAnswer = reading.useStandardResponse === false ? data !== null : isObject(data)
    if (!isAnswer) throw new TransportFailure('badResponse')
    return responseOf(data, reading)
  }

  getList<T>(path: string, { fromJson, ...options }: ListOptions<T>): Promise<ApiResponse<T[]>> {
    return this.get(path, { ...options, fromJson: (payload) => parseList(payload, fromJson) })
  }

  /** An empty answer is a success. */
  async write<T>(method: WriteMethod, path: string, options: WriteOptions<T> = {}): Promise<ApiResponse<T>> {
    const { data } = await this.rawRequest(method, path, options)
    return responseOf(data, options)
  }

  rawRequest(method: string, path: string, options?: RequestOptions): Promise<TransportResponse> {
    return this.#client.rawRequest(method, path, options)
  }
}
