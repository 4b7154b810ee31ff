import { requiredDataOf } from '@/core/network/data_of'
import type { RequestWrapper } from '@/core/network/request_wrapper'
import { provider } from '@/core/state/provider'
import { requestWrapperProvider } from '@/session/api_provider'

import { CityLocationResponse } from './region_records'

/** The regions of the country form a tree. Each call gives one region with its direct children. */
export class RegionRepository {
  readonly #api: Pick<RequestWrapper, 'get'>

  constructor(api: Pick<RequestWrapper, 'get'>) {
    this.#api = api
  }

  async getCityChildren(id: number): Promise<CityLocationResponse> {
    return requiredDataOf(await this.#api.get(`/api/v1/locations/${id}/children`, {
      fromJson: CityLocationResponse.read, useStandardResponse: false,
    }))
  }
}

export const regionRepositoryProvider = provider(({ read }) => new RegionRepository(read(requestWrapperProvider)))
