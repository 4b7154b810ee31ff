import { AppException } from '@/core/network/app_exception'
import { dataOf, readableDataOf } from '@/core/network/data_of'
import type { RequestWrapper } from '@/core/network/request_wrapper'
import { provider } from '@/core/state/provider'
import { readableItems } from '@/core/wire/readers'
import type { UserRole } from '@/domain/user_role'
import { requestWrapperProvider } from '@/session/api_provider'

import {
  BatchAgreementRequest, PendingGroupedTerms, RecentTermResponse, UpdateTermConsentRequest,
  UpdateTermConsentResponse,
} from './terms_records'

const RECENT_TERMS = '/api/v1/terms/get_recent_terms'
const readTerms = readableItems(RecentTermResponse).read

/** The published terms, and the consent to them, for every role. */
export class TermsRepository {
  readonly #api: Pick<RequestWrapper, 'get' | 'post'>

  constructor(api: Pick<RequestWrapper, 'get' | 'post'>) {
    this.#api = api
  }

  async getRecentTerms(): Promise<RecentTermResponse[]> {
    const response = await this.#api.get(RECENT_TERMS, { fromJson: readTerms, loadingMessage: '正在加载条款...' })
    return readableDataOf(response) ?? []
  }

  /** For people who want to read the terms, loaded without the overlay. A guest gets all terms, a role its own. */
  async getAgreementList(role: UserRole = 'guest'): Promise<RecentTermResponse[]> {
    const queryParameters = { role: role === 'guest' ? undefined : role }
    return readableDataOf(await this.#api.get(RECENT_TERMS, { fromJson: readTerms, queryParameters })) ?? []
  }

  async updateTermConsent(data: UpdateTermConsentRequest): Promise<UpdateTermConsentResponse | null> {
    // The page has not found its terms. A person can't accept what they were not shown.
    if (data.termsVersionId <= 0) throw new AppException('条款加载失败，请返回后重试')
    return dataOf(await this.#api.post('/api/v1/terms/term_consent', {
      data: UpdateTermConsentRequest.write(data), fromJson: UpdateTermConsentResponse.read, loadingMessage: '加载中...',
    }))
  }

  async batchAgreement(roleCode: string, termsVersionId: readonly number[], uuid: string): Promise<void> {
    if (!termsVersionId.length) return
    const data = BatchAgreementRequest.write({ uuid, roleCode, termsVersionId })
    dataOf(await this.#api.post('/api/v1/terms/batch-agreement', { data, loadingMessage: '加载中...' }))
  }

  /** `null` when the person has nothing left to accept. The person doesn't see this call, so its failure shows no toast. */
  async getPendingGroupedTerms(roleCode: string, uuid: string): Promise<PendingGroupedTerms | null> {
    const pending = readableDataOf(await this.#api.get(`/api/v1/terms/pending/grouped/${encodeURIComponent(uuid)}`, {
      queryParameters: { role_code: roleCode }, fromJson: PendingGroupedTerms.read, showErrorToast: false,
    }))
    return pending?.urlList.length && pending.termsVersionId.length ? pending : null
  }
}

export const termsRepositoryProvider = provider(({ read }) => new TermsRepository(read(requestWrapperProvider)))
