import { LoadNotifier, loadOrEmpty } from '@/core/state/load_notifier'
import { notifierProvider } from '@/core/state/provider'
import { crOrderRepositoryProvider } from '@/data/cr/order/cr_order_repository'
import { CrMyWalletResponse } from '@/data/cr/wallet/cr_wallet_records'
import { crWalletRepositoryProvider } from '@/data/cr/wallet/cr_wallet_repository'

export const crWalletProvider = notifierProvider((ref) => {
  const wallet = ref.watch(crWalletRepositoryProvider)
  return loadOrEmpty(() => wallet.getCRMyWalletInfo(), CrMyWalletResponse.read({}))
})

export const crPaymentMethodsProvider = notifierProvider((ref) => {
  const orders = ref.watch(crOrderRepositoryProvider)
  return new LoadNotifier(() => orders.getPaymentMethod())
})
