import { LoadNotifier } from '@/core/state/load_notifier'
import { notifierProvider } from '@/core/state/provider'
import { cgUserRepositoryProvider } from '@/data/cg/profile/cg_user_repository'

export const cgQualificationStatusProvider = notifierProvider((ref) => {
  const account = ref.watch(cgUserRepositoryProvider)
  return new LoadNotifier(() => account.getQualificationStatus())
})
