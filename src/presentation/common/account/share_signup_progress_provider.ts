import { Notifier } from '@/core/state/notifier'
import { notifierProvider } from '@/core/state/provider'
import type { LocalStorageService } from '@/core/storage/local_storage_service'
import type { ShareRegisterProgress } from '@/domain/share_register_progress'
import { storageServiceProvider } from '@/session/auth_provider'

export interface ShareSignupProgressState {
  readonly cgProgress: ShareRegisterProgress | null
  readonly crProgress: ShareRegisterProgress | null
}

/** Keeps each role's next step of signing up. It doesn't decide which page opens: the account does. */
export class ShareSignupProgressNotifier extends Notifier<ShareSignupProgressState> {
  readonly #storage: LocalStorageService

  constructor(storage: LocalStorageService) {
    super({ cgProgress: null, crProgress: null })
    this.#storage = storage
  }

  async setCgProgress(step: ShareRegisterProgress): Promise<void> {
    await this.#storage.setString('signup_cg_progress', step)
    this.update({ cgProgress: step })
  }

  async setCrProgress(step: ShareRegisterProgress): Promise<void> {
    await this.#storage.setString('signup_cr_progress', step)
    this.update({ crProgress: step })
  }
}

export const shareSignupProgressProvider = notifierProvider((ref) =>
  new ShareSignupProgressNotifier(ref.watch(storageServiceProvider)))
