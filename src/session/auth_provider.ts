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

/** Nothing fills it, and no page asks for it yet. */
export const appleSignupProfileProvider = valueProvider<AppleSignupProfile | null>(null)

export const authProvider = notifierProvider(({ scope, read }) => {
  // No start needs the calls, so they come with the first page.
  const calls = async () => scope.read((await import('./api_provider')).authRepositoryProvider)
  return new AuthNotifier(read(userStoreProvider), calls, () => scope.set(appleSignupProfileProvider, null))
})

/** Whom the open pages belong to. An expired session changes nothing about that until somebody else comes. */
const owner = ({ user, awaited }: AuthState) => awaited ?? user

/** "" while nobody is signed in. What belongs to a person watches it and starts over with the next one. */
export const uuidProvider = provider((ref) => owner(ref.watch(authProvider)).uuid)
export const userRoleProvider = provider((ref) => owner(ref.watch(authProvider)).role)
export const currentUserProvider = provider((ref) => ref.watch(authProvider).user)
