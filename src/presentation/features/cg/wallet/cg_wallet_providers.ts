import { LoadNotifier, loadOrEmpty } from '@/core/state/load_notifier'
import { notifierProvider, type Ref } from '@/core/state/provider'
import { CgMyWalletResponse } from '@/data/cg/wallet/cg_wallet_records'
import { cgWalletRepositoryProvider } from '@/data/cg/wallet/cg_wallet_repository'
import type { RouteArgs } from '@/presentation/routes'

export const cgWalletProvider = notifierProvider((ref) => {
  const wallet = ref.watch(cgWalletRepositoryProvider)
  return loadOrEmpty(() => wallet.getWalletInfo(), CgMyWalletResponse.read({}))
})

const accounts = (ref: Ref) => {
  const wallet = ref.watch(cgWalletRepositoryProvider)
  return new LoadNotifier(() => wallet.getPaymentMethod())
}

/** The accounts that money can go to. */
export const cgPaymentProvider = notifierProvider(accounts)

/** The same accounts for one withdrawal page. A change to the other list must not take away the amount typed there. */
export const cgWithdrawalProvider = notifierProvider(accounts, { autoDispose: true })

/** To invalidate after an account was added or unbound: then the pages with a caregiver's accounts wait for the new ones. */
export const accountsProviders = [cgWalletProvider, cgPaymentProvider]

/** The account of one opened page. */
export const cgPaymentDetailProvider = notifierProvider((ref, { id }: RouteArgs<'cg_payment_detail'>) => {
  const wallet = ref.watch(cgWalletRepositoryProvider)
  return new LoadNotifier(() => wallet.getPaymentDetail(id))
}, { autoDispose: true })

/** The kinds of accounts that can be added. */
export const cgAddPaymentProvider = notifierProvider((ref) => {
  const wallet = ref.watch(cgWalletRepositoryProvider)
  return new LoadNotifier(() => wallet.getPayments())
}, { autoDispose: true })
