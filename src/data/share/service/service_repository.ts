import { AppException } from '@/core/network/app_exception'
import type { RequestWrapper } from '@/core/network/request_wrapper'
import { provider } from '@/core/state/provider'
import type { UserRole } from '@/domain/user_role'
import { requestWrapperProvider, userRoleProvider, uuidProvider } from '@/session/auth_provider'

import { ServiceDetailResponse, ServiceResponse } from './service_records'

/** The catalogue of care services, open to everybody. Its answers come without an envelope. */
export class ServiceRepository {
  readonly #api: Pick<RequestWrapper, 'rawGet'>
  readonly #query: { uuid?: string; role?: UserRole }

  constructor(api: Pick<RequestWrapper, 'rawGet'>, uuid: string, role: UserRole) {
    this.#api = api
    this.#query = { uuid: uuid || undefined, role: role === 'guest' ? undefined : role }
  }

  async getServiceList(): Promise<ServiceResponse> {
    return ServiceResponse.read(await this.#get('/api/v1/services'))
  }

  async getServiceDetail(id: string): Promise<ServiceDetailResponse> {
    return ServiceDetailResponse.read(await this.#get(`/api/v1/services/${encodeURIComponent(id)}`))
  }

  async #get(path: string): Promise<unknown> {
    const { data } = await this.#api.rawGet(path, { queryParameters: this.#query })
    if (data === null) throw new AppException('没有收到服务信息，请稍后重试')
    return data
  }
}

export const serviceRepositoryProvider = provider((ref) =>
  new ServiceRepository(ref.read(requestWrapperProvider), ref.watch(uuidProvider), ref.watch(userRoleProvider)))
