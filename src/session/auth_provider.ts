import { ApiClient } from '@/core/network/api_client'
import { ApiService } from '@/core/network/api_service'
import { RequestWrapper } from '@/core/network/request_wrapper'
import { UIHelpers } from '@/core/services/ui_helpers'
import { notifierProvider, provider, valueProvider } from '@/core/state/provider'
import { LocalStorageService } from '@/core/storage/local_storage_service'
import { SecureStorage } from '@/platform/secure_storage'

import { AuthNotifier, type AuthState } from './auth_notifier'
import { AuthRepository } from './auth_repository'

/** As long as a sentence takes to read on the page that opens with it. */
const NEWS = { duration: 6000 }

/** The one key-value store of the app. */
export const storageServiceProvider = provider(() => new LocalStorageService())

/** Every request of the app goes through this one client, which carries the token to our two servers. */
export const requestWrapperProvider = provider(({ scope }) => {
  const client = new ApiClient({
    token: () => scope.read(authProvider).user.accessToken,
    role: () => scope.read(authProvider).user.role,
    uuid: () => scope.read(authProvider).user.uuid,
    unauthorized: async () => {
      UIHelpers.dismissLoading() // the way to sign in again is free
      UIHelpers.showError('登录已过期，请重新登录', NEWS)
      await scope.read(authProvider.notifier).expire()
    },
    returns: (uuid) => new Promise((answer) => {
      const decide = ({ user, awaited }: AuthState) => {
        if (awaited?.uuid === uuid) return
        follower.stop()
        answer(user.uuid === uuid)
      }
      const follower = { stop: scope.listen(authProvider, decide) }
      decide(scope.read(authProvider))
    }),
  })
  return new RequestWrapper(new ApiService(client))
})

interface AppleSignupProfile {
  readonly name: string
}

/** Nothing fills it here; the sign-up pages only ask whether there is one. */
export const appleSignupProfileProvider = valueProvider<AppleSignupProfile | null>(null)

export const authProvider = notifierProvider(({ scope, read }) => {
  const repository = new AuthRepository(read(storageServiceProvider), new SecureStorage(), read(requestWrapperProvider))
  return new AuthNotifier(repository, () => scope.set(appleSignupProfileProvider, null))
})

/** Whom the open pages belong to. An expired session changes nothing about that until somebody else comes. */
const owner = ({ user, awaited }: AuthState) => awaited ?? user

/** "" while nobody is signed in. What belongs to a person watches it and starts over with the next one. */
export const uuidProvider = provider((ref) => owner(ref.watch(authProvider)).uuid)
export const userRoleProvider = provider((ref) => owner(ref.watch(authProvider)).role)
export const currentUserProvider = provider((ref) => ref.watch(authProvider).user)
