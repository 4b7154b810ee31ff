import { toDecimalString } from '@/core/utils/money'
import { BaseButton } from '@/core/widgets/buttons/base_button'
import { RoundedInkWell } from '@/core/widgets/buttons/rounded_ink_well'
import { DialogSurface } from '@/core/widgets/dialogs/dialog_surface'
import ArrowForward from '~icons/material-symbols/arrow-forward-ios'

import styles from './wallet_insufficient_dialog.module.css'

interface Props {
  /** In yuan, as the fee. */
  balance: number
  fee: number
  onRecharge: () => void
  onOtherPayment: () => void
  onBack: () => void
}

/** Tells that the wallet can't pay a fee, and offers to recharge it or to pay in another way. */
export function WalletInsufficientDialog({ balance, fee, onRecharge, onOtherPayment, onBack }: Props) {
  return (
    <DialogSurface>
      <h2 className={styles.title}>钱包余额不足</h2>
      <p className={styles.amounts}>当前余额 ¥{toDecimalString(balance)}，授权支付费用 ¥{toDecimalString(fee)}</p>
      <RoundedInkWell className={styles.way} onTap={onRecharge}>钱包余额充值<ArrowForward /></RoundedInkWell>
      <h3 className={styles.section}>其他支付方式</h3>
      <RoundedInkWell className={styles.way} onTap={onOtherPayment}>其他支付方式<ArrowForward /></RoundedInkWell>
      <BaseButton className={styles.back} onPressed={onBack}>返回</BaseButton>
    </DialogSurface>
  )
}
