import { notifierProvider } from '@/core/state/provider'
import { crUserRepositoryProvider } from '@/data/cr/profile/cr_user_repository'
import { LoadNotifier } from '@/presentation/common/services/load_notifier'

/** The care receiver in short, for the heads of their tabs. */
export const crMineProvider = notifierProvider((ref) => {
  const account = ref.watch(crUserRepositoryProvider)
  return new LoadNotifier(() => account.getCRMineInfo())
})
