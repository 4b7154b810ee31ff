import { LoadNotifier } from '@/core/state/load_notifier'
import { notifierProvider } from '@/core/state/provider'
import { crUserRepositoryProvider } from '@/data/cr/profile/cr_user_repository'

/** The little that the tabs show of the care receiver, such as name and picture. */
export const crMineProvider = notifierProvider((ref) => {
  const account = ref.watch(crUserRepositoryProvider)
  return new LoadNotifier(() => account.getCRMineInfo())
})

/** The whole profile of the care receiver, for the pages that show or edit it. */
export const crMineProfileProvider = notifierProvider((ref) => {
  const account = ref.watch(crUserRepositoryProvider)
  return new LoadNotifier(() => account.getCRUserInfo())
})
