import { AppException, FAILED } from '@/core/network/app_exception'
import { dataOf } from '@/core/network/data_of'
import type { RequestWrapper } from '@/core/network/request_wrapper'
import { provider } from '@/core/state/provider'
import { requestWrapperProvider } from '@/session/api_provider'

import { ShareUpdateRequest, ShareUpdateResponse } from './version_records'

export class VersionRepository {
  readonly #api: Pick<RequestWrapper, 'post'>

  constructor(api: Pick<RequestWrapper, 'post'>) {
    this.#api = api
  }

  /** A failure shows no toast, since the person doesn't see most checks. The caller tells of it where needed. */
  async checkAppVersion(data: ShareUpdateRequest): Promise<ShareUpdateResponse | null> {
    const response = await this.#api.post('/api/v1/version/check', {
      data: ShareUpdateRequest.write(data), fromJson: ShareUpdateResponse.read, showErrorToast: false,
    })
    if (response.unreadable) throw new AppException(FAILED)
    return dataOf(response)
  }
}

export const versionRepositoryProvider = provider(({ read }) => new VersionRepository(read(requestWrapperProvider)))
