import { sentenceOf } from '@/core/network/sentence_of'
import { Latest, Notifier } from '@/core/state/notifier'
import { notifierProvider } from '@/core/state/provider'
import type { RequestState } from '@/domain/request_state'

import type { CrUserInfoResponse } from './cr_profile_records'
import { type CRUserRepository, crUserRepositoryProvider } from './cr_user_repository'

export interface CRMineProfileState {
  /** The last profile; it stays while a new load runs, and when that fails. */
  readonly data: CrUserInfoResponse | null
  /** A sentence for the person who waits. */
  readonly error: string | null
  readonly state: RequestState
}

/** The profile for every page that shows or edits it. */
export class CRMineProfileStateNotifier extends Notifier<CRMineProfileState> {
  readonly #repository: Pick<CRUserRepository, 'getCRUserInfo'>
  readonly #latest = new Latest()

  constructor(repository: Pick<CRUserRepository, 'getCRUserInfo'>) {
    super({ data: null, error: null, state: 'idle' })
    this.#repository = repository
  }

  /** Never fails: how it ended stands in the state. A load from before an edit can't undo the one after it. */
  async getCRUserInfo(): Promise<void> {
    const isWanted = this.#latest.start()
    this.update({ error: null, state: 'loading' })
    try {
      const data = await this.#repository.getCRUserInfo()
      if (isWanted()) this.update({ data, state: 'success' })
    } catch (error) {
      if (isWanted()) this.update({ error: sentenceOf(error), state: 'error' })
    }
  }
}

export const crMineProfileProvider = notifierProvider((ref) =>
  new CRMineProfileStateNotifier(ref.watch(crUserRepositoryProvider)))
