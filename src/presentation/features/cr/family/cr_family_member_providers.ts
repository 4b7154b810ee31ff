import { LoadNotifier } from '@/core/state/load_notifier'
import { notifierProvider } from '@/core/state/provider'
import { crFamilyMemberRepositoryProvider } from '@/data/cr/family/cr_family_member_repository'

export const crFamilyMemberManagementProvider = notifierProvider((ref) => {
  const family = ref.watch(crFamilyMemberRepositoryProvider)
  return new LoadNotifier(() => family.getFamilyMembers())
})

/** One member of the family. The id comes from the address of the page, since the server's answer may lack it. */
export const crFamilyMemberDetailProvider = notifierProvider((ref, { memberId }: { memberId: number | null }) => {
  const family = ref.watch(crFamilyMemberRepositoryProvider)
  return new LoadNotifier(async () => ({ ...await family.getFamilyMemberDetail(memberId ?? 0), id: memberId }))
}, { autoDispose: true })
