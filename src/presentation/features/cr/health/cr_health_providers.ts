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

/** The visit that a page was opened for. */
export const crMedicalRecordProvider = notifierProvider((ref, { recordId, isShared }: { recordId: number | null; isShared?: boolean }) => {
  const health = ref.watch(crHealthRepositoryProvider)
  return new LoadNotifier(() => health.getCRMedicalHistoryDetail(recordId ?? 0), { isLent: isShared })
}, { autoDispose: true })
