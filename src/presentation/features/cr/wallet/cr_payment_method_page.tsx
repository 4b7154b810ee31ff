import { usePage } from '@/core/navigation/page'
import { look } from '@/core/network/look'
import { settled } from '@/core/network/settled'
import { useNotifier, useWatch } from '@/core/state/react'
import { Coming } from '@/core/widgets/notice/coming'
import { LoadedView } from '@/core/widgets/notice/loaded_view'
import { Notice } from '@/core/widgets/notice/notice'
import { crWalletRepositoryProvider } from '@/data/cr/wallet/cr_wallet_repository'
import { MethodRows } from '@/presentation/common/wallet/method_rows'
import { mainOf } from '@/presentation/common/wallet/wallet_cards'
import { crPaymentMethodsProvider } from '@/presentation/features/cr/common/cr_wallet_providers'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'
import { routes } from '@/presentation/routes'
import Wallet from '~icons/material-symbols/account-balance-wallet-outline-rounded'

/** The care receiver's payment methods, and the choice of the main one, which is offered first. */
export function CrPaymentMethodPage() {
  const page = usePage()
  const wallet = useWatch(crWalletRepositoryProvider)
  const list = useNotifier(crPaymentMethodsProvider)
  const makeMain = async (id: number) => {
    const isMain = async () => {
      await list.load()
      return mainOf(list.state.data ?? [])?.id === id
    }
    try {
      await settled(() => wallet.setCRPaymentMethod(id), isMain)
    } finally {
      await look(() => list.load())
    }
  }
  return (
    <QVScaffold title="付款方式">
      <LoadedView of={crPaymentMethodsProvider} coming={<Coming as="rows" />} empty={<Notice icon={Wallet}>暂无付款方式</Notice>}>
        {(methods) => (
          <MethodRows
            methods={methods}
            mainTitle="默认支付方式"
            title="我的付款方式"
            chooseTitle="设置默认支付方式"
            onChosen={makeMain}
            onOpen={(methodId) => void page.push(routes.cr_payment_method_detail.at({ methodId }))}
          />
        )}
      </LoadedView>
    </QVScaffold>
  )
}
