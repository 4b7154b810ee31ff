import { dataOf } from '@/core/network/data_of'
import type { RequestWrapper } from '@/core/network/request_wrapper'
import { provider } from '@/core/state/provider'
import { requestWrapperProvider } from '@/session/api_provider'
import { uuidProvider } from '@/session/auth_provider'

import { ContactUsRequest } from './contact_records'

export class ContactUsRepository {
  readonly #api: Pick<RequestWrapper, 'post'>
  readonly #uuid: string

  constructor(api: Pick<RequestWrapper, 'post'>, uuid: string) {
    this.#api = api
    this.#uuid = uuid
  }

  async postContactUsInfo(messageContent: string, phoneNumber: string): Promise<void> {
    // The server wants the role "guest" for every message. The uuid tells who wrote it, and is empty for a guest.
    const data = ContactUsRequest.write({ messageContent, phoneNumber, role: 'guest' })
    dataOf(await this.#api.post('/api/v1/main/share/contact_us', {
      data, queryParameters: { uuid: this.#uuid || null }, loadingMessage: '加载中...',
    }))
  }
}

export const contactUsRepositoryProvider = provider((ref) =>
  new ContactUsRepository(ref.read(requestWrapperProvider), ref.watch(uuidProvider)))
