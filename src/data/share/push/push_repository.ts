import { dataOf } from '@/core/network/data_of'
import type { RequestWrapper } from '@/core/network/request_wrapper'
import { provider } from '@/core/state/provider'
import { requestWrapperProvider } from '@/session/api_provider'

import { RegisterDeviceRequest, SharePushSendRequest } from './push_records'

export class PushRepository {
  readonly #api: Pick<RequestWrapper, 'post'>

  constructor(api: Pick<RequestWrapper, 'post'>) {
    this.#api = api
  }

  async registerDevice(data: RegisterDeviceRequest): Promise<void> {
    dataOf(await this.#api.post('/api/v1/notifications/message-push/register-device', {
      data: RegisterDeviceRequest.write(data),
    }))
  }

  /** Shows no toast when it fails: the person doesn't wait for this call. */
  async sendNotification(data: SharePushSendRequest): Promise<void> {
    dataOf(await this.#api.post('/api/v1/notifications/message-push/send-notification', {
      data: SharePushSendRequest.write(data), showErrorToast: false,
    }))
  }
}

export const pushRepositoryProvider = provider(({ read }) => new PushRepository(read(requestWrapperProvider)))
