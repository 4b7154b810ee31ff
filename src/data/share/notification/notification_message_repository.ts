import { requiredDataOf } from '@/core/network/data_of'
import type { RequestWrapper } from '@/core/network/request_wrapper'
import { provider } from '@/core/state/provider'
import type { UserRole } from '@/domain/user_role'
import { requestWrapperProvider } from '@/session/api_provider'
import { userRoleProvider, uuidProvider } from '@/session/auth_provider'

import { CrNotificationMessageResponse, type NotificationMessageBean } from './notification_records'

/** The messages of the platform to a person. The server keeps a list of its own for each role. */
export class NotificationMessageRepository {
  readonly #api: Pick<RequestWrapper, 'get'>
  readonly #path: string
  readonly #uuid: string

  constructor(api: Pick<RequestWrapper, 'get'>, uuid: string, role: UserRole) {
    this.#api = api
    this.#path = role === 'cg' ? '/api/v1/services/message/cg' : '/api/v1/user/services/message/cr'
    this.#uuid = uuid
  }

  async getNotificationMessages(): Promise<readonly NotificationMessageBean[]> {
    const { list } = requiredDataOf(await this.#api.get(this.#path, {
      queryParameters: { uuid: this.#uuid }, fromJson: CrNotificationMessageResponse.read,
    }))
    return list ?? []
  }
}

export const notificationMessageRepositoryProvider = provider((ref) =>
  new NotificationMessageRepository(ref.read(requestWrapperProvider), ref.watch(uuidProvider), ref.watch(userRoleProvider)))
