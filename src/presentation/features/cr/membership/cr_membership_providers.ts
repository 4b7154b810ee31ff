import { allOf } from '@/core/network/all_of'
import { LoadNotifier } from '@/core/state/load_notifier'
import { notifierProvider } from '@/core/state/provider'
import { CrMyMembershipResponse } from '@/data/cr/membership/cr_membership_records'
import { crMembershipRepositoryProvider } from '@/data/cr/membership/cr_membership_repository'
import { crOrderRepositoryProvider } from '@/data/cr/order/cr_order_repository'
import { termsRepositoryProvider } from '@/data/share/terms/terms_repository'
import { mainOf } from '@/presentation/common/wallet/wallet_cards'
import type { RouteArgs } from '@/presentation/routes'

/** The care receiver's own membership. Once it has run out, the server sends none, and the old one must not stay. */
export const crMyMembershipProvider = notifierProvider((ref) => {
  const memberships = ref.watch(crMembershipRepositoryProvider)
  return new LoadNotifier(async () => await memberships.getCrMyMembershipInfo() ?? CrMyMembershipResponse.read({}))
})

/** All levels of membership, and which of them the care receiver has. */
export const crJoinMembershipProvider = notifierProvider((ref) => {
  const memberships = ref.watch(crMembershipRepositoryProvider)
  return new LoadNotifier(() => memberships.getCrMembershipInfo())
})

const TERMS = 'member-terms-of-usage'

/** What the page needs that sells one level: its price, the payment method and the terms. */
export const crPurchaseMembershipProvider = notifierProvider((ref, { id }: RouteArgs<'cr_purchase_membership'>) => {
  const memberships = ref.watch(crMembershipRepositoryProvider)
  const orders = ref.watch(crOrderRepositoryProvider)
  const terms = ref.read(termsRepositoryProvider)
  return new LoadNotifier(async () => {
    const [fee, methods, all] = await allOf([
      memberships.getMembershipAnnualFee(id), orders.getPaymentMethod(), terms.getAgreementList(),
    ])
    return { fee, method: mainOf(methods), terms: all.find(({ slug }) => slug === TERMS) }
  })
}, { autoDispose: true })
