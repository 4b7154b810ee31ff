import { usePage, useSeenAgain } from '@/core/navigation/page'
import { UIHelpers } from '@/core/services/ui_helpers'
import { useNotifier, useWatch } from '@/core/state/react'
import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { keyed } from '@/core/widgets/keyed'
import { NetworkImage } from '@/core/widgets/network_image'
import { Coming } from '@/core/widgets/notice/coming'
import { LoadedView } from '@/core/widgets/notice/loaded_view'
import { Notice } from '@/core/widgets/notice/notice'
import { Spread } from '@/core/widgets/spread/spread'
import { cgWalletRepositoryProvider } from '@/data/cg/wallet/cg_wallet_repository'
import type { PaymentMethod } from '@/data/share/pay/pay_records'
import { selectPayment } from '@/presentation/common/payment/select_payment'
import { Card, CardRow } from '@/presentation/frame/card/card'
import { FormCard } from '@/presentation/frame/form/form_card'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'
import { routes } from '@/presentation/routes'
import Wallet from '~icons/material-symbols/account-balance-wallet-outline-rounded'
import Add from '~icons/material-symbols/add-rounded'

import styles from './cg_payment_page.module.css'
import { cgPaymentProvider, mainOf } from './cg_wallet_providers'

/** The accounts that a caregiver's money can go to, and which of them is the main one. */
export function CgPaymentPage() {
  const page = usePage()
  const list = useNotifier(cgPaymentProvider)
  const add = () => void page.push(routes.cg_add_payment.at())
  useSeenAgain(() => void page.load(() => list.load({ isDrawn: true })))
  return (
    <QVScaffold title="收款方式" foot={<BaseOutlinedButton wide onPressed={add}><Add aria-hidden />添加</BaseOutlinedButton>}>
      <LoadedView of={cgPaymentProvider} coming={<Coming as="rows" />} empty={<Notice icon={Wallet}>未绑定收款方式</Notice>}>
        {(accounts) => (
          <>
            <MainAccount accounts={accounts} />
            <FormCard title="我的提现方式">
              {keyed(accounts, ({ id }) => id ?? '').map(([key, { id, name }]) => (
                <CardRow key={key} onTap={() => void page.push(routes.cg_payment_detail.at({ id: id ?? 0 }))}>{name}</CardRow>
              ))}
            </FormCard>
          </>
        )}
      </LoadedView>
    </QVScaffold>
  )
}

function MainAccount({ accounts }: { accounts: readonly PaymentMethod[] }) {
  const page = usePage()
  const repository = useWatch(cgWalletRepositoryProvider)
  const list = useNotifier(cgPaymentProvider)
  const main = mainOf(accounts)

  const choose = async () => {
    const chosen = await selectPayment(page, accounts, main?.id, '设置默认提现方式')
    if (chosen?.id == null || chosen.id === main?.id) return
    try {
      await repository.setPaymentMethod(chosen.id)
      UIHelpers.showToast('设置成功')
    } finally {
      await list.load({ isDrawn: true }) // also when the answer got lost
    }
  }
  return (
    <Card title="默认提现方式">
      <Spread end={<BaseButton onPressed={choose}>设置</BaseButton>}>
        <span className={styles.account}><NetworkImage src={main?.iconUrl} className={styles.icon} />{main?.name}</span>
      </Spread>
    </Card>
  )
}
