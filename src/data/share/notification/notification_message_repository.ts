import { requiredDataOf } from '@/core/network/data_of'
import type { RequestWrapper } from '@/core/network/request_wrapper'
import { provider } from '@/core/state/provider'
import { requestWrapperProvider, uuidProvider } from '@/session/auth_provider'

import { CrNotificationMessageResponse } from './notification_records'

export class CrNotificationMessageRepository {
  readonly #api: Pick<RequestWrapper, 'get'>
  readonly #uuid: string

  constructor(api: Pick<RequestWrapper, 'get'>, uuid: string) {
    this.#api = api
    this.#uuid = uuid
  }

  async getCRNotificationMessage(): Promise<CrNotificationMessageResponse> {
    return requiredDataOf(await this.#api.get('/api/v1/user/services/message/cr', {
      queryParameters: { uuid: this.#uuid }, fromJson: CrNotificationMessageResponse.read,
    }))
  }
}

export const crNotificationMessageRepositoryProvider = provider((ref) =>
  new CrNotificationMessageRepository(ref.read(requestWrapperProvider), ref.watch(uuidProvider)))
