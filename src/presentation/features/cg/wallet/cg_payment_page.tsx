import { usePage, useSeenAgain } from '@/core/navigation/page'
import { look } from '@/core/network/look'
import { settled } from '@/core/network/settled'
import { UIHelpers } from '@/core/services/ui_helpers'
import { useNotifier, useScope, useWatch } from '@/core/state/react'
import { BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { Coming } from '@/core/widgets/notice/coming'
import { LoadedView } from '@/core/widgets/notice/loaded_view'
import { Notice } from '@/core/widgets/notice/notice'
import { cgWalletRepositoryProvider } from '@/data/cg/wallet/cg_wallet_repository'
import { MethodRows } from '@/presentation/common/wallet/method_rows'
import { mainOf } from '@/presentation/common/wallet/wallet_cards'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'
import { routes } from '@/presentation/routes'
import Wallet from '~icons/material-symbols/account-balance-wallet-outline-rounded'
import Add from '~icons/material-symbols/add-rounded'

import { cgPaymentProvider } from './cg_wallet_providers'

/** The accounts that a caregiver's money can go to, and which of them is the main one. */
export function CgPaymentPage() {
  const page = usePage()
  const wallet = useWatch(cgWalletRepositoryProvider)
  const list = useNotifier(cgPaymentProvider)
  const scope = useScope()
  const add = () => void page.push(routes.cg_add_payment.at())
  useSeenAgain(() => list.load())
  const makeMain = async (id: number) => {
    const isMain = async () => {
      await list.load()
      return mainOf(list.state.data ?? [])?.id === id
    }
    try {
      await settled(() => wallet.setPaymentMethod(id), isMain)
      UIHelpers.showToast('设置成功')
    } finally {
      // If an account was unbound meanwhile, the list has a new notifier.
      await look(() => scope.read(cgPaymentProvider.notifier).load())
    }
  }
  return (
    <QVScaffold title="收款方式" foot={<BaseOutlinedButton wide onPressed={add}><Add aria-hidden />添加</BaseOutlinedButton>}>
      <LoadedView of={cgPaymentProvider} coming={<Coming as="rows" />} empty={<Notice icon={Wallet}>未绑定收款方式</Notice>}>
        {(accounts) => (
          <MethodRows
            methods={accounts}
            mainTitle="默认提现方式"
            title="我的提现方式"
            chooseTitle="设置默认提现方式"
            onChosen={makeMain}
            onOpen={(id) => void page.push(routes.cg_payment_detail.at({ id }))}
          />
        )}
      </LoadedView>
    </QVScaffold>
  )
}
