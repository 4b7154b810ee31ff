import { LoadNotifier } from '@/core/state/load_notifier'
import { notifierProvider } from '@/core/state/provider'
import { crUserRepositoryProvider } from '@/data/cr/profile/cr_user_repository'

/** The care receiver in short, for the heads of their tabs. */
export const crMineProvider = notifierProvider((ref) => {
  const account = ref.watch(crUserRepositoryProvider)
  return new LoadNotifier(() => account.getCRMineInfo())
})

/** All that they have told of themselves, for the pages that show or edit it. */
export const crMineProfileProvider = notifierProvider((ref) => {
  const account = ref.watch(crUserRepositoryProvider)
  return new LoadNotifier(() => account.getCRUserInfo())
})
