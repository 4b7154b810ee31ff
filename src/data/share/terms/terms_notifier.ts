import { sentenceOf } from '@/core/network/tell_failure'
import { Notifier } from '@/core/state/notifier'
import { notifierProvider } from '@/core/state/provider'
import type { RequestState } from '@/domain/request_state'

import type { RecentTermResponse, UpdateTermConsentRequest, UpdateTermConsentResponse } from './terms_records'
import { type TermsRepository, termsRepositoryProvider } from './terms_repository'

export interface TermsState {
  readonly getRequestState: RequestState
  readonly updateRequestState: RequestState
  readonly termList: readonly RecentTermResponse[]
  readonly updateResponse: UpdateTermConsentResponse | null
  readonly error: string | null
}

/** The terms that a sign-up shows, and the consent to them. */
export class TermsNotifier extends Notifier<TermsState> {
  readonly #repository: Pick<TermsRepository, 'getRecentTerms' | 'updateTermConsent'>

  constructor(repository: Pick<TermsRepository, 'getRecentTerms' | 'updateTermConsent'>) {
    super({ getRequestState: 'idle', updateRequestState: 'idle', termList: [], updateResponse: null, error: null })
    this.#repository = repository
  }

  getRecentTerms(): Promise<void> {
    return this.#follow('getRequestState', async () => ({ termList: await this.#repository.getRecentTerms() }))
  }

  updateTermConsent(request: UpdateTermConsentRequest): Promise<void> {
    return this.#follow('updateRequestState', async () =>
      ({ updateResponse: await this.#repository.updateTermConsent(request) }))
  }

  /** When the call fails, the state has the error before the caller gets it. */
  async #follow(
    phase: 'getRequestState' | 'updateRequestState',
    call: () => Promise<Partial<TermsState>>,
  ): Promise<void> {
    this.update({ [phase]: 'loading', error: null })
    try {
      this.update({ ...(await call()), [phase]: 'success' })
    } catch (error) {
      this.update({ [phase]: 'error', error: sentenceOf(error) })
      throw error
    }
  }
}

export const termsProvider = notifierProvider(({ read }) => new TermsNotifier(read(termsRepositoryProvider)))
/** Caregivers accept the same terms in the same way. */
export const cgTermsProvider = termsProvider
