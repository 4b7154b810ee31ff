import { usePage, useSeenAgain } from '@/core/navigation/page'
import { useNotifier } from '@/core/state/react'
import { toDecimalString } from '@/core/utils/money'
import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { TextButton } from '@/core/widgets/buttons/text_button'
import { Labels } from '@/core/widgets/chips/chips'
import { keyed } from '@/core/widgets/keyed'
import { LoadedView } from '@/core/widgets/notice/loaded_view'
import { Spread } from '@/core/widgets/spread/spread'
import type { BillRecord } from '@/data/share/pay/bill_records'
import type { PaymentMethod } from '@/data/share/pay/pay_records'
import { CoveredBalance } from '@/presentation/common/wallet/covered_balance'
import { CgBillRow } from '@/presentation/features/cg/common/cg_bill_row'
import { Card, CardWarning } from '@/presentation/frame/card/card'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'
import { routes } from '@/presentation/routes'
import Add from '~icons/material-symbols/add-rounded'
import Star from '~icons/material-symbols/star-rounded'

import styles from './cg_my_wallet_page.module.css'
import { cgWalletProvider, mainOf } from './cg_wallet_providers'

const NEWEST_BILLS = 3

/** What a caregiver has earned, where it can go, and what came and went last. */
export function CgMyWalletPage() {
  const page = usePage()
  const wallet = useNotifier(cgWalletProvider)
  useSeenAgain(() => void page.load(() => wallet.load({ isDrawn: true })))
  return (
    <QVScaffold title="我的钱包">
      <LoadedView of={cgWalletProvider}>
        {({ balance, paymentMethod, recentBill }) => (
          <div className={styles.cards}>
            <Balance balance={balance} />
            <Accounts accounts={paymentMethod ?? []} />
            <Bills bills={recentBill ?? []} />
          </div>
        )}
      </LoadedView>
    </QVScaffold>
  )
}

function Balance({ balance }: { balance: number }) {
  const page = usePage()
  const withdraw = () => void page.push(routes.cg_withdrawal.at({ balance }))
  return (
    <Card actions={<BaseButton enabled={balance > 0} onPressed={withdraw}>提现</BaseButton>}>
      <CoveredBalance balance={balance === 0 ? '0' : toDecimalString(balance)} />
    </Card>
  )
}

const namesOf = (accounts: readonly PaymentMethod[]) => accounts.map(({ name }) => name ?? '')

function Accounts({ accounts }: { accounts: readonly PaymentMethod[] }) {
  const page = usePage()
  const main = mainOf(accounts)
  const others = accounts.filter((account) => account !== main)
  const add = () => void page.push(routes.cg_add_payment.at())
  if (!main) {
    return (
      <Card title="收款方式" actions={<BaseButton onPressed={add}>绑定收款方式</BaseButton>}>
        <CardWarning>未绑定收款方式</CardWarning>
        <p>请绑定收款方式用于提现</p>
      </Card>
    )
  }
  return (
    <Card
      title="收款方式"
      actions={(
        <>
          <BaseOutlinedButton onPressed={() => void page.push(routes.cg_payment.at())}>修改</BaseOutlinedButton>
          <BaseButton onPressed={add}><Add aria-hidden />添加</BaseButton>
        </>
      )}
    >
      <Spread end={<Star className={styles.star} aria-hidden />}><Labels label="主要收款方式" texts={namesOf([main])} /></Spread>
      <p className={styles.note}>主要付款方式会作为您提现的默认付款方式</p>
      {others.length > 0 && <Labels label="其他收款方式" texts={namesOf(others)} />}
    </Card>
  )
}

function Bills({ bills }: { bills: readonly BillRecord[] }) {
  const page = usePage()
  const all = () => void page.push(routes.cg_my_bill_record.at())
  return (
    <>
      <Spread className={styles.head} end={bills.length > 0 && <TextButton onPressed={all}>查看全部</TextButton>}>
        <h2>最近账单</h2>
      </Spread>
      <Card>
        {bills.length > 0
          ? keyed(bills.slice(0, NEWEST_BILLS), ({ id }) => id ?? '').map(([key, bill]) => <CgBillRow key={key} bill={bill} />)
          : <p className={styles.none}>暂无账单</p>}
      </Card>
    </>
  )
}
