import { AppException } from '@/core/network/app_exception'
import type { RequestWrapper } from '@/core/network/request_wrapper'
import { provider } from '@/core/state/provider'
import { requestWrapperProvider } from '@/session/auth_provider'

import { CityLocationResponse } from './region_records'

/** The country's regions as a tree, of which one call gives one region with its direct children. */
export class RegionRepository {
  readonly #api: Pick<RequestWrapper, 'rawGet'>

  constructor(api: Pick<RequestWrapper, 'rawGet'>) {
    this.#api = api
  }

  async getCityChildren(id: number): Promise<CityLocationResponse> {
    const { data } = await this.#api.rawGet(`/api/v1/locations/${id}/children`)
    if (data === null) throw new AppException('没有收到地区信息，请稍后重试')
    return CityLocationResponse.read(data)
  }
}

export const regionRepositoryProvider = provider(({ read }) => new RegionRepository(read(requestWrapperProvider)))
