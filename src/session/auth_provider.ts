import { notifierProvider, provider, valueProvider } from '@/core/state/provider'
import { LocalStorageService } from '@/core/storage/local_storage_service'
import { SecureStorage } from '@/platform/secure_storage'

import { AuthNotifier, type AuthState } from './auth_notifier'
import { UserStore } from './user_store'

/** The one key-value store of the app. */
export const storageServiceProvider = provider(() => new LocalStorageService())

export const userStoreProvider = provider(({ read }) => new UserStore(read(storageServiceProvider), new SecureStorage()))

interface AppleSignupProfile {
  readonly name: string
}

/** Always `null` for now: nothing sets it, and no page reads it. */
export const appleSignupProfileProvider = valueProvider<AppleSignupProfile | null>(null)

export const authProvider = notifierProvider(({ scope, read }) => {
  // The app can start without the calls to the server, so their code loads later.
  const calls = async () => scope.read((await import('./api_provider')).authRepositoryProvider)
  return new AuthNotifier(read(userStoreProvider), calls, () => scope.set(appleSignupProfileProvider, null))
})

/** The person to whom the open pages belong. After their session has expired, this stays so while the app waits for them. */
const owner = ({ user, awaited }: AuthState) => awaited ?? user

/** "" while nobody is signed in. State that belongs to a person watches this, and starts over for the next person. */
export const uuidProvider = provider((ref) => owner(ref.watch(authProvider)).uuid)
export const userRoleProvider = provider((ref) => owner(ref.watch(authProvider)).role)
export const currentUserProvider = provider((ref) => ref.watch(authProvider).user)
