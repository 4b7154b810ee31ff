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

/** One visit to a doctor. Its id comes from the address of the page, since the server's answer may lack it. */
export const crMedicalRecordProvider = notifierProvider((ref, { recordId, isShared }: { recordId: number | null; isShared?: boolean }) => {
  const health = ref.watch(crHealthRepositoryProvider)
  const read = async () => ({ ...await health.getCRMedicalHistoryDetail(recordId ?? 0), id: recordId })
  return new LoadNotifier(read, { isShared })
}, { autoDispose: true })
