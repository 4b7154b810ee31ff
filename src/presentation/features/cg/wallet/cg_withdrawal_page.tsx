import type { Page } from '@/core/navigation/navigator'
import { AppException } from '@/core/network/app_exception'
import { sendOnce } from '@/core/network/settled'
import { useScope, useWatch } from '@/core/state/react'
import { toDecimalString } from '@/core/utils/money'
import { ask } from '@/core/widgets/dialogs/ask'
import { Spread } from '@/core/widgets/spread/spread'
import { cgWalletRepositoryProvider } from '@/data/cg/wallet/cg_wallet_repository'
import type { PaymentMethod } from '@/data/share/pay/pay_records'
import { AmountPage } from '@/presentation/common/wallet/amount_page'
import { mainOf } from '@/presentation/common/wallet/wallet_cards'
import { EditPage } from '@/presentation/frame/form/edit_page'
import type { RouteArgs } from '@/presentation/routes'

import { cgWalletProvider, cgWithdrawalProvider } from './cg_wallet_providers'
import styles from './cg_withdrawal_page.module.css'

/** Takes money out of the wallet, to the caregiver's main account. */
export const CgWithdrawalPage = ({ balance }: RouteArgs<'cg_withdrawal'>) => (
  <EditPage title="提现" of={cgWithdrawalProvider}>
    {(accounts) => <Withdrawal balance={balance} account={mainOf(accounts)} />}
  </EditPage>
)

function amountOf(text: string, balance: number): number {
  const amount = Number(text) || 0
  if (balance <= 0) throw new AppException('可提现余额为0')
  if (amount <= 0) throw new AppException('提现金额不能为0')
  // People see 99.9 where a sum is 99.89999999999999.
  if (amount > Number(toDecimalString(balance))) throw new AppException('提现金额不得超过可提现余额')
  return amount
}

function Withdrawal({ balance, account }: { balance: number; account: PaymentMethod | undefined }) {
  const repository = useWatch(cgWalletRepositoryProvider)
  const scope = useScope()

  const withdraw = async (text: string, page: Page) => {
    const amount = amountOf(text, balance)
    const paymentMethodId = account?.id
    if (paymentMethodId == null) throw new AppException('请绑定收款方式用于提现')
    const isCertain = await sendOnce(() => repository.toWithdrawal({ paymentMethodId, amount }))
    scope.invalidate(cgWalletProvider) // with the old balance, it would look as if no money had gone out
    await ask(page, isCertain ? { title: '提现成功', yes: '确定' } : {
      title: '没有收到提现结果', text: '这笔钱可能已经在转出途中。请先在「我的钱包」查看余额和账单，以免重复提现。', yes: '返回我的钱包',
    })
    return true
  }
  return (
    <AmountPage
      title="提现"
      label="提现金额"
      note="提现将于1-3个工作日内到账，请耐心等待"
      method={{
        heading: '收款方式',
        name: account?.name,
        about: `到账时间：${account?.arrivalTime || '—'}`,
        note: '如需修改收款方式，请返回「我的钱包」-「收款方式」中设置',
      }}
      submitText="确认"
      confirmation={{ amountLabel: '提现余额', dateLabel: '提现日期', text: '确认提现', onConfirm: withdraw }}
    >
      <Spread className={styles.balance} end={<strong>{toDecimalString(balance)}</strong>}>可提现余额</Spread>
    </AmountPage>
  )
}
