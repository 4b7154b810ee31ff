import { ApiClient } from '@/core/network/api_client'
import { ApiService } from '@/core/network/api_service'
import { RequestWrapper } from '@/core/network/request_wrapper'
import { UIHelpers } from '@/core/services/ui_helpers'
import { provider } from '@/core/state/provider'

import type { AuthState } from './auth_notifier'
import { authProvider, userStoreProvider } from './auth_provider'
import { AuthRepository } from './auth_repository'

/** Every request of the app goes through this one client, which carries the token to our two servers. */
export const requestWrapperProvider = provider(({ scope }) => {
  const client = new ApiClient({
    token: () => scope.read(authProvider).user.accessToken,
    role: () => scope.read(authProvider).user.role,
    uuid: () => scope.read(authProvider).user.uuid,
    unauthorized: async () => {
      UIHelpers.dismissLoading() // otherwise the loading overlay would cover the sign-in pages
      await scope.read(authProvider.notifier).expire()
    },
    waitForReturn: (uuid) => new Promise((answer) => {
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

export const authRepositoryProvider = provider(({ read }) =>
  new AuthRepository(read(userStoreProvider), read(requestWrapperProvider)))
