import { AppException } from '@/core/network/app_exception'
import { requiredDataOf } from '@/core/network/data_of'
import type { RequestWrapper } from '@/core/network/request_wrapper'
import { provider } from '@/core/state/provider'
import { requestWrapperProvider } from '@/session/api_provider'

import { ShareAIAssistRequest, ShareAIAssistResponse } from './assistant_records'

/** The assistants behind the platform's servers. Each answers a question in full, or fails. */
export class ShareAIAssistRepository {
  readonly #api: Pick<RequestWrapper, 'post'>

  constructor(api: Pick<RequestWrapper, 'post'>) {
    this.#api = api
  }

  /** Tells which hospital department suits the given symptoms. */
  aiAssist = (prompt: string): Promise<string> => this.#ask('/api/v1/deepseek/deepseek/symptom', prompt)

  /** Small talk. */
  aiChatBot = (prompt: string): Promise<string> => this.#ask('/api/v1/deepseek/deepseek/chat', prompt)

  aiCustomerService = (prompt: string): Promise<string> => this.#ask('/api/v1/deepseek/customer-service', prompt)

  async #ask(path: string, prompt: string): Promise<string> {
    const { response } = requiredDataOf(await this.#api.post(path, {
      data: ShareAIAssistRequest.write({ prompt }),
      fromJson: ShareAIAssistResponse.read,
      useStandardResponse: false,
      showErrorToast: false,
    }))
    const answer = response.trim()
    if (!answer) throw new AppException('没有收到回答')
    return answer
  }
}

export const shareAIAssistRepositoryProvider = provider((ref) => new ShareAIAssistRepository(ref.read(requestWrapperProvider)))
