import { requiredDataOf } from '@/core/network/data_of'
import type { RequestWrapper } from '@/core/network/request_wrapper'
import { provider } from '@/core/state/provider'
import { requestWrapperProvider } from '@/session/api_provider'

import { CrServingCityResponse } from './serving_city_records'

/** The cities in which the platform offers its services. */
export class ServingCityRepository {
  readonly #api: Pick<RequestWrapper, 'get'>

  constructor(api: Pick<RequestWrapper, 'get'>) {
    this.#api = api
  }

  /** `loadingMessage` is for a page that doesn't itself show that it is loading. */
  async getCityList(uuid: string, loadingMessage?: string): Promise<CrServingCityResponse> {
    return requiredDataOf(await this.#api.get('/api/v1/register/profile/cr/service-cities', {
      queryParameters: { uuid }, fromJson: CrServingCityResponse.read, loadingMessage,
    }))
  }
}

export const servingCityRepositoryProvider = provider(({ read }) => new ServingCityRepository(read(requestWrapperProvider)))
