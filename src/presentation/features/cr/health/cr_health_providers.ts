import { LoadNotifier } from '@/core/state/load_notifier'
import { notifierProvider } from '@/core/state/provider'
import { crHealthRepositoryProvider } from '@/data/cr/health/cr_health_repository'

export const crMyHealthProvider = notifierProvider((ref) => {
  const health = ref.watch(crHealthRepositoryProvider)
  return new LoadNotifier(() => health.getCRMyHealth())
})

export const crMedicalHistoryProvider = notifierProvider((ref) => {
  const health = ref.watch(crHealthRepositoryProvider)
  return new LoadNotifier(() => health.getCRMedicalHistory())
})

/** The visit that a page was opened for, which goes by that id: an answer may come without. */
export const crMedicalRecordProvider = notifierProvider((ref, { recordId, isShared }: { recordId: number | null; isShared?: boolean }) => {
  const health = ref.watch(crHealthRepositoryProvider)
  const read = async () => ({ ...await health.getCRMedicalHistoryDetail(recordId ?? 0), id: recordId })
  return new LoadNotifier(read, { isLent: isShared })
}, { autoDispose: true })
