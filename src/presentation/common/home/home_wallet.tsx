import { useState } from 'react'

import { formattedMDYTime } from '@/core/utils/date_texts'
import { toDecimalString } from '@/core/utils/money'
import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { IconButton } from '@/core/widgets/buttons/icon_button'
import { Card, CardWarning } from '@/presentation/frame/card/card'
import Hidden from '~icons/material-symbols/visibility-off-outline-rounded'
import Visible from '~icons/material-symbols/visibility-outline-rounded'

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
  /** What is missing then, and what that means. */
  missing: string
  consequence: string
  onBills: () => void
  onWallet: () => void
}

const covered = <span className={styles.stars}>****</span>

/** The balance is covered until somebody wants to see it: others may look at the screen too. */
export function HomeWallet({ wallet, missing, consequence, onBills, onWallet }: Props) {
  const [isShown, setIsShown] = useState(false)
  const ways = (
    <>
      <BaseOutlinedButton onPressed={onBills}>我的账单</BaseOutlinedButton>
      <BaseButton onPressed={onWallet}>{wallet ? '查看更多' : '立即绑定'}</BaseButton>
    </>
  )
  if (!wallet) {
    return (
      <Card title="我的钱包" actions={ways}>
        <div className={styles.balance}>
          <p>当前余额：<strong>{covered}</strong></p>
          <Hidden className={styles.covered} aria-hidden />
        </div>
        <CardWarning>{missing}</CardWarning>
        <p className={styles.quiet}>{consequence}</p>
      </Card>
    )
  }
  const { balance, recentBill: bill } = wallet
  return (
    <Card title="我的钱包" actions={ways}>
      <div className={styles.balance}>
        <p>当前余额：<strong>{isShown ? balance ?? '0.00' : covered}</strong></p>
        <IconButton aria-label={isShown ? '隐藏余额' : '显示余额'} onPressed={() => setIsShown(!isShown)}>
          {isShown ? <Visible /> : <Hidden />}
        </IconButton>
      </div>
      {bill && (
        <div className={styles.bill}>
          <h3 className={styles.heading}>最近账单</h3>
          <p className={styles.cost}>
            <span>服务项目：{bill.serviceDesc}</span>
            <strong>{typeof bill.serviceCost === 'number' ? toDecimalString(bill.serviceCost) : bill.serviceCost ?? '0.00'}</strong>
          </p>
          <p className={styles.quiet}>{formattedMDYTime(bill.date)}</p>
        </div>
      )}
    </Card>
  )
}
