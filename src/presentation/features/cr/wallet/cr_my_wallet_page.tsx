import { useState } from 'react'

import { usePage, useSeenAgain } from '@/core/navigation/page'
import { UIHelpers } from '@/core/services/ui_helpers'
import { useNotifier } from '@/core/state/react'
import { toDecimalString } from '@/core/utils/money'
import { BaseButton } from '@/core/widgets/buttons/base_button'
import { LoadedView } from '@/core/widgets/notice/loaded_view'
import { BillRow } from '@/presentation/common/bill/bill_row'
import { CoveredBalance } from '@/presentation/common/wallet/covered_balance'
import { MethodsCard, RecentBills } from '@/presentation/common/wallet/wallet_cards'
import { crWalletProvider } from '@/presentation/features/cr/common/cr_wallet_providers'
import { Card, CardWarning } from '@/presentation/frame/card/card'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'
import { routes } from '@/presentation/routes'
import Done from '~icons/material-symbols/check-circle-outline-rounded'

import styles from './cr_my_wallet_page.module.css'

/** A care receiver's balance, payment methods, payment password and last bills. */
export function CRMyWalletPage() {
  const page = usePage()
  const wallet = useNotifier(crWalletProvider)
  const shown = useState(false) // kept outside the cards, which disappear while the wallet is read anew after a change
  useSeenAgain(() => wallet.load())
  return (
    <QVScaffold title="我的钱包">
      <LoadedView of={crWalletProvider}>
        {({ balance, paymentMethod, paymentPassword, recentBill }) => (
          <div className={styles.cards}>
            <Card actions={<BaseButton onPressed={() => void page.push(routes.cr_recharge.at())}>充值</BaseButton>}>
              <CoveredBalance balance={balance === null ? '0.00' : toDecimalString(balance)} shown={shown} />
            </Card>
            <MethodsCard
              title="付款方式"
              methods={paymentMethod ?? []}
              onChange={() => void page.push(routes.cr_payment_method.at())}
              onAdd={() => UIHelpers.showToast('添加功能暂未开放')}
              none={['未绑定付款方式', '请添加付款方式用于服务订单付费', '立即添加']}
            />
            <Password isSet={paymentPassword === true} />
            <RecentBills
              bills={recentBill ?? []}
              none="暂无账单历史"
              all="查看更多账单"
              onAll={() => void page.push(routes.cr_order_bills.at())}
            >
              {(bill) => <BillRow bill={bill} label={bill.type === 1 ? '收入' : '支出'} way={routes.cr_bill_detail} />}
            </RecentBills>
          </div>
        )}
      </LoadedView>
    </QVScaffold>
  )
}

function Password({ isSet }: { isSet: boolean }) {
  const page = usePage()
  const change = () => void page.push(routes.cr_payment_password.at({ hasPassword: isSet }))
  return (
    <Card title="付款密码" actions={<BaseButton onPressed={change}>{isSet ? '更改密码' : '设置密码'}</BaseButton>}>
      {isSet ? <p className={styles.done}><Done aria-hidden />已设置</p> : <CardWarning>未设置密码！</CardWarning>}
      <p className={styles.note}>用于快速支付订单</p>
    </Card>
  )
}
