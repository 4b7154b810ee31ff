import { Notifier } from '@/core/state/notifier'
import { notifierProvider } from '@/core/state/provider'
import type { LocalStorageService } from '@/core/storage/local_storage_service'
import { storageServiceProvider } from '@/session/auth_provider'

const KEY = 'order_setting_reminder'

interface Reminder {
  /** `null` until it has been read from the phone's storage. */
  readonly isDone: boolean | null
}

/** Whether a caregiver has seen the order-taking settings on this phone, or has chosen to keep the usual ones. */
export class OrderSettingReminderNotifier extends Notifier<Reminder> {
  readonly #storage: Pick<LocalStorageService, 'getBool' | 'setBool'>

  constructor(storage: Pick<LocalStorageService, 'getBool' | 'setBool'>) {
    super({ isDone: null })
    this.#storage = storage
    void this.#read()
  }

  setOrderSettingReminderAndSave(): void {
    this.update({ isDone: true })
    void this.#storage.setBool(KEY, true)
  }

  async #read(): Promise<void> {
    const isDone = await this.#storage.getBool(KEY) ?? false
    if (this.state.isDone === null) this.update({ isDone })
  }
}

export const orderSettingReminderProvider = notifierProvider(({ read }) =>
  new OrderSettingReminderNotifier(read(storageServiceProvider)))
