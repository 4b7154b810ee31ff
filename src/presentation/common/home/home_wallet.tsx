import { formattedMDYTime } from '@/core/utils/date_texts'
import { toDecimalString } from '@/core/utils/money'
import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { Spread } from '@/core/widgets/spread/spread'
import { CoveredBalance } from '@/presentation/common/wallet/covered_balance'
import { Card, CardWarning } from '@/presentation/frame/card/card'

import styles from './home_wallet.module.css'

interface Wallet {
  readonly balance: string | null
  readonly recentBill: {
    readonly serviceDesc: string | null
    readonly serviceCost: string | number | null
    readonly date: string | null
  } | null
}

interface Props {
  /** None until the person has bound a way to pay or to be paid. */
  wallet: Wallet | null
  /** Said without a wallet: what is missing, and as `consequence` what that means. */
  missing: string
  consequence: string
  onBills: () => void
  onWallet: () => void
}

/** The balance and the last bill, with buttons that lead to all bills and to the wallet. */
export function HomeWallet({ wallet, missing, consequence, onBills, onWallet }: Props) {
  const ways = (
    <>
      <BaseOutlinedButton onPressed={onBills}>我的账单</BaseOutlinedButton>
      <BaseButton onPressed={onWallet}>{wallet ? '查看更多' : '立即绑定'}</BaseButton>
    </>
  )
  if (!wallet) {
    return (
      <Card title="我的钱包" actions={ways}>
        <CoveredBalance balance={null} />
        <CardWarning>{missing}</CardWarning>
        <p className={styles.quiet}>{consequence}</p>
      </Card>
    )
  }
  const { balance, recentBill: bill } = wallet
  return (
    <Card title="我的钱包" actions={ways}>
      <CoveredBalance balance={balance ?? '0.00'} />
      {bill && (
        <div className={styles.bill}>
          <h3 className={styles.heading}>最近账单</h3>
          <Spread
            className={styles.cost}
            end={<strong>{typeof bill.serviceCost === 'number' ? toDecimalString(bill.serviceCost) : bill.serviceCost ?? '0.00'}</strong>}
          >
            服务项目：{bill.serviceDesc}
          </Spread>
          <p className={styles.quiet}>{formattedMDYTime(bill.date)}</p>
        </div>
      )}
    </Card>
  )
}
