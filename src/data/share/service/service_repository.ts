import type { FromJson } from '@/core/network/api_response'
import { requiredDataOf } from '@/core/network/data_of'
import type { RequestWrapper } from '@/core/network/request_wrapper'
import { provider } from '@/core/state/provider'
import type { UserRole } from '@/domain/user_role'
import { requestWrapperProvider } from '@/session/api_provider'
import { userRoleProvider, uuidProvider } from '@/session/auth_provider'

import { ServiceDetailResponse, ServiceResponse } from './service_records'

/** The catalogue of care services, open to everybody. Its answers come without an envelope. */
export class ServiceRepository {
  readonly #api: Pick<RequestWrapper, 'get'>
  readonly #query: { uuid?: string; role?: UserRole }

  constructor(api: Pick<RequestWrapper, 'get'>, uuid: string, role: UserRole) {
    this.#api = api
    this.#query = { uuid: uuid || undefined, role: role === 'guest' ? undefined : role }
  }

  getServiceList(): Promise<ServiceResponse> {
    return this.#get('/api/v1/services', ServiceResponse.read)
  }

  getServiceDetail(id: string): Promise<ServiceDetailResponse> {
    return this.#get(`/api/v1/services/${encodeURIComponent(id)}`, ServiceDetailResponse.read)
  }

  async #get<T>(path: string, fromJson: FromJson<T>): Promise<T> {
    const options = { queryParameters: this.#query, fromJson, useStandardResponse: false }
    return requiredDataOf(await this.#api.get(path, options))
  }
}

export const serviceRepositoryProvider = provider((ref) =>
  new ServiceRepository(ref.read(requestWrapperProvider), ref.watch(uuidProvider), ref.watch(userRoleProvider)))
