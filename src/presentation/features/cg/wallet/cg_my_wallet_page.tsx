import { type ComponentProps, useState } from 'react'

import { usePage, useSeenAgain } from '@/core/navigation/page'
import { useNotifier } from '@/core/state/react'
import { toDecimalString } from '@/core/utils/money'
import { BaseButton } from '@/core/widgets/buttons/base_button'
import { LoadedView } from '@/core/widgets/notice/loaded_view'
import type { CgMyWalletResponse } from '@/data/cg/wallet/cg_wallet_records'
import { CoveredBalance } from '@/presentation/common/wallet/covered_balance'
import { MethodsCard, RecentBills } from '@/presentation/common/wallet/wallet_cards'
import { CgBillRow } from '@/presentation/features/cg/common/cg_bill_row'
import { Card } from '@/presentation/frame/card/card'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'
import { routes } from '@/presentation/routes'

import styles from './cg_my_wallet_page.module.css'
import { cgWalletProvider } from './cg_wallet_providers'

const NEWEST_BILLS = 3

/** What a caregiver has earned, where it can go, and what came and went last. */
export function CgMyWalletPage() {
  const wallet = useNotifier(cgWalletProvider)
  const shown = useState(false) // kept here because the cards disappear for a moment after a withdrawal
  useSeenAgain(() => wallet.load())
  return (
    <QVScaffold title="我的钱包">
      <LoadedView of={cgWalletProvider}>{(wallet) => <Cards {...wallet} shown={shown} />}</LoadedView>
    </QVScaffold>
  )
}

function Cards({ balance, paymentMethod, recentBill, shown }: CgMyWalletResponse & Pick<ComponentProps<typeof CoveredBalance>, 'shown'>) {
  const page = usePage()
  const withdraw = () => void page.push(routes.cg_withdrawal.at({ balance }))
  const bills = recentBill ?? []
  return (
    <div className={styles.cards}>
      <Card actions={<BaseButton enabled={balance > 0} onPressed={withdraw}>提现</BaseButton>}>
        <CoveredBalance balance={balance === 0 ? '0' : toDecimalString(balance)} shown={shown} />
      </Card>
      <MethodsCard
        title="收款方式"
        methods={paymentMethod ?? []}
        onChange={() => void page.push(routes.cg_payment.at())}
        onAdd={() => void page.push(routes.cg_add_payment.at())}
        none={['未绑定收款方式', '请绑定收款方式用于提现', '绑定收款方式']}
      />
      <RecentBills
        bills={bills.slice(0, NEWEST_BILLS)}
        none="暂无账单"
        all={bills.length > 0 && '查看全部'}
        onAll={() => void page.push(routes.cg_my_bill_record.at())}
      >
        {(bill) => <CgBillRow bill={bill} />}
      </RecentBills>
    </div>
  )
}
