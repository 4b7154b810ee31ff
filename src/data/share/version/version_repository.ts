import { readableDataOf } from '@/core/network/data_of'
import type { RequestWrapper } from '@/core/network/request_wrapper'
import { UIHelpers } from '@/core/services/ui_helpers'
import { provider } from '@/core/state/provider'
import { requestWrapperProvider } from '@/session/auth_provider'

import { ShareUpdateRequest, ShareUpdateResponse } from './version_records'

export class VersionRepository {
  readonly #api: Pick<RequestWrapper, 'post'>

  constructor(api: Pick<RequestWrapper, 'post'>) {
    this.#api = api
  }

  async checkAppVersion(data: ShareUpdateRequest, showErrorToast: boolean): Promise<ShareUpdateResponse | null> {
    const response = await this.#api.post('/api/v1/version/check', {
      data: ShareUpdateRequest.write(data), fromJson: ShareUpdateResponse.read, showErrorToast,
    })
    if (response.unreadable && showErrorToast) UIHelpers.showError('出错了，请稍后重试')
    return readableDataOf(response)
  }
}

export const versionRepositoryProvider = provider(({ read }) => new VersionRepository(read(requestWrapperProvider)))
