import { LoadNotifier } from '@/core/state/load_notifier'
import { notifierProvider } from '@/core/state/provider'
import { LoadedView } from '@/core/widgets/notice/loaded_view'
import { Notice } from '@/core/widgets/notice/notice'
import { crWalletRepositoryProvider } from '@/data/cr/wallet/cr_wallet_repository'
import { MethodCard } from '@/presentation/common/wallet/method_card'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'
import type { RouteArgs } from '@/presentation/routes'
import Wallet from '~icons/material-symbols/account-balance-wallet-outline-rounded'

type Args = RouteArgs<'cr_payment_method_detail'>

const crPaymentMethodDetailProvider = notifierProvider((ref, { methodId }: Args) => {
  const wallet = ref.watch(crWalletRepositoryProvider)
  return new LoadNotifier(() => wallet.getCRPaymentMethodDetail(methodId))
}, { autoDispose: true })

export const CrPaymentMethodDetailPage = ({ methodId }: Args) => (
  <QVScaffold title="付款方式详情">
    {methodId > 0
      ? <LoadedView of={crPaymentMethodDetailProvider}>{(method) => <MethodCard {...method} />}</LoadedView>
      : <Notice icon={Wallet}>参数错误</Notice>}
  </QVScaffold>
)
