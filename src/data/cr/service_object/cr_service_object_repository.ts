import { dataOf, readableDataOf, requiredDataOf } from '@/core/network/data_of'
import type { RequestWrapper } from '@/core/network/request_wrapper'
import { provider } from '@/core/state/provider'
import { requestWrapperProvider } from '@/session/api_provider'
import { uuidProvider } from '@/session/auth_provider'

import {
  CrServiceObjectDefaultRequest, CrServiceObjectDetailRequest, CrServiceObjectDetailResponse, CrServiceObjectResponse,
} from './cr_service_object_records'

type Api = Pick<RequestWrapper, 'get' | 'post' | 'delete'>

const PATH = '/api/v1/cr/user/service_object'

/** The people for whom a care receiver books services. */
export class CrServiceObjectRepository {
  readonly #api: Api
  readonly #uuid: string

  constructor(api: Api, uuid: string) {
    this.#api = api
    this.#uuid = uuid
  }

  /** An answer without data means that there are no such people. */
  async getServiceObjects(): Promise<CrServiceObjectResponse> {
    return readableDataOf(await this.#api.get(PATH, {
      queryParameters: { uuid: this.#uuid }, fromJson: CrServiceObjectResponse.read,
    })) ?? CrServiceObjectResponse.read({})
  }

  async getServiceObjectDetail(id: string): Promise<CrServiceObjectDetailResponse> {
    return requiredDataOf(await this.#api.get(`${PATH}/detail`, {
      queryParameters: { uuid: this.#uuid, id }, fromJson: CrServiceObjectDetailResponse.read,
    }))
  }

  async updateServiceObject(person: Omit<CrServiceObjectDetailRequest, 'uuid'>): Promise<void> {
    const data = CrServiceObjectDetailRequest.write({ ...person, uuid: this.#uuid })
    dataOf(await this.#api.post(`${PATH}/detail`, { data, loadingMessage: '保存中...' }))
  }

  async deleteServiceObject(id: string): Promise<void> {
    dataOf(await this.#api.delete(PATH, { data: this.#named(id), loadingMessage: '删除中...' }))
  }

  async setDefaultServiceObject(id: string): Promise<void> {
    dataOf(await this.#api.post(`${PATH}/default`, { data: this.#named(id), loadingMessage: '加载中...' }))
  }

  #named(id: string) {
    return CrServiceObjectDefaultRequest.write({ uuid: this.#uuid, id })
  }
}

export const crServiceObjectRepositoryProvider = provider((ref) =>
  new CrServiceObjectRepository(ref.read(requestWrapperProvider), ref.watch(uuidProvider)))
