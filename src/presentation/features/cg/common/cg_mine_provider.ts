import { LoadNotifier } from '@/core/state/load_notifier'
import { notifierProvider } from '@/core/state/provider'
import { cgUserRepositoryProvider } from '@/data/cg/profile/cg_user_repository'

/** The caregiver in short, for the heads of their tabs. */
export const cgMineProvider = notifierProvider((ref) => {
  const account = ref.watch(cgUserRepositoryProvider)
  return new LoadNotifier(() => account.getCGMineInfo())
})

/** The caregiver's whole profile, for the pages that show or edit it. */
export const cgMineProfileProvider = notifierProvider((ref) => {
  const account = ref.watch(cgUserRepositoryProvider)
  return new LoadNotifier(() => account.getCGUserInfo())
})

/** Every level that there is, the lowest first. */
export const cgMyLevelProvider = notifierProvider((ref) => {
  const account = ref.watch(cgUserRepositoryProvider)
  return new LoadNotifier(() => account.getCGMyLevel())
})
