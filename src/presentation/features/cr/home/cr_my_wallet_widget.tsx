import { useState } from 'react'

import { usePage } from '@/core/navigation/page'
import { formattedMDYTime } from '@/core/utils/date_texts'
import { toDecimalString } from '@/core/utils/money'
import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { IconButton } from '@/core/widgets/buttons/icon_button'
import type { MyWallet } from '@/data/cr/home/cr_home_records'
import { Card } from '@/presentation/frame/card/card'
import { routes } from '@/presentation/routes'
import Warning from '~icons/material-symbols/error-outline-rounded'
import Hidden from '~icons/material-symbols/visibility-off-outline-rounded'
import Visible from '~icons/material-symbols/visibility-outline-rounded'

import styles from './cr_my_wallet_widget.module.css'

const covered = <span className={styles.stars}>****</span>

/** The balance is covered until somebody wants to see it: others may look at the screen too. */
export function CRMyWalletWidget({ wallet }: { wallet: MyWallet | null }) {
  const page = usePage()
  const [isShown, setIsShown] = useState(false)
  const openWallet = () => void page.push(routes.cr_my_wallet.at())
  const ways = (
    <>
      <BaseOutlinedButton onPressed={() => void page.push(routes.cr_order_bills.at())}>我的账单</BaseOutlinedButton>
      <BaseButton onPressed={openWallet}>{wallet ? '查看更多' : '立即绑定'}</BaseButton>
    </>
  )
  if (!wallet) {
    return (
      <Card title="我的钱包" actions={ways}>
        <div className={styles.balance}>
          <p>当前余额：<strong>{covered}</strong></p>
          <Hidden className={styles.covered} aria-hidden />
        </div>
        <p className={styles.warning}><Warning aria-hidden />未绑定付款方式</p>
        <p className={styles.quiet}>无付款方式将无法下单</p>
      </Card>
    )
  }
  const bill = wallet.recentBill
  return (
    <Card title="我的钱包" actions={ways}>
      <div className={styles.balance}>
        <p>当前余额：<strong>{isShown ? wallet.balance ?? '0.00' : covered}</strong></p>
        <IconButton aria-label={isShown ? '隐藏余额' : '显示余额'} onPressed={() => setIsShown(!isShown)}>
          {isShown ? <Visible /> : <Hidden />}
        </IconButton>
      </div>
      {bill && (
        <div className={styles.bill}>
          <h3 className={styles.heading}>最近账单</h3>
          <p className={styles.cost}>
            <span>服务项目：{bill.serviceDesc}</span>
            <strong>{bill.serviceCost === null ? '0.00' : toDecimalString(bill.serviceCost)}</strong>
          </p>
          <p className={styles.quiet}>{formattedMDYTime(bill.date)}</p>
        </div>
      )}
    </Card>
  )
}
