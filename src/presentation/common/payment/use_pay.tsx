import { useState } from 'react'

import { usePage } from '@/core/navigation/page'
import { AppException, isUnanswered } from '@/core/network/app_exception'
import { LONG_MS, look } from '@/core/network/look'
import { markTold } from '@/core/network/tell_failure'
import { UIHelpers } from '@/core/services/ui_helpers'
import { useNotifier, useWatch } from '@/core/state/react'
import { crWalletRepositoryProvider } from '@/data/cr/wallet/cr_wallet_repository'
import { ALIPAY, type PaymentMethod } from '@/data/share/pay/pay_records'
import { sharePayRepositoryProvider } from '@/data/share/pay/share_pay_repository'
import type { PayResult } from '@/domain/pay_result'
import { routes } from '@/presentation/routes'

import { PasswordInputBS } from './password_input_sheet'
import { payWithAlipay } from './pay_with_alipay'
import { balanceIn, Payer, type Payment } from './payer'
import { paymentChoiceProvider } from './payment_choice'
import { obstacleIn, type Purchase } from './purchase'
import { selectPayment } from './select_payment'
import { WalletInsufficientDialog } from './wallet_insufficient_dialog'

type Method = Pick<PaymentMethod, 'id' | 'type' | 'needPassword'>

interface Wanted extends Pick<Payment, 'isPaid'> {
  purchase: Purchase
  /** `null` if there is nothing to pay, or if the server offers no method. */
  method: Method | null
  /** The call that pays, or gives the order string for Alipay. The password was checked. */
  charge: (method: Method | null, password?: string) => ReturnType<Payment['charge']>
}

/**
 * Every payment goes through this. It asks for the password if the method needs one, pays, opens Alipay if it has to, tells
 * the person what went wrong, and answers how it ended. `cancel`: the person said no. `undefined`: they closed a sheet
 * without an answer, or went to recharge their wallet. While it pays, they can neither press anything nor leave.
 */
export function usePay() {
  const page = usePage()
  const payments = useWatch(sharePayRepositoryProvider)
  const wallet = useWatch(crWalletRepositoryProvider)
  const choice = useNotifier(paymentChoiceProvider)
  const [payer] = useState(() => new Payer(payWithAlipay))

  const checkPassword = async (password: string) => {
    try {
      await payments.verifyPassword(password)
    } catch (error) {
      if (isUnanswered(error)) throw error
      // A new care receiver has no payment password yet, and perhaps no wallet. They set a password, and come back here.
      const known = await look(() => wallet.getCRMyWalletInfo(), 2 * LONG_MS)
      if (known !== undefined && !known?.paymentPassword) void page.push(routes.cr_payment_password.at({ hasPassword: false }))
      throw error
    }
  }

  const payOnce = (purchase: Purchase, payment: Payment): Promise<PayResult | undefined> => {
    if (!payment.method?.needPassword) return withPageLocked(() => payer.pay(payment))
    return page.showSheet<PayResult>((sheet) => (
      <PasswordInputBS
        purchase={purchase}
        onBack={() => sheet.close('cancel')}
        onConfirm={(password) => withPageLocked(async () => {
          await checkPassword(password)
          sheet.close(await payer.pay(payment, password))
        })}
      />
    ))
  }

  const askForWay = (balance: number, fee: number) => page.showDialog<'recharge' | 'other'>((dialog) => (
    <WalletInsufficientDialog
      balance={balance}
      fee={fee}
      onRecharge={() => dialog.close('recharge')}
      onOtherPayment={() => dialog.close('other')}
      onBack={() => dialog.close()}
    />
  ))

  return async function pay(wanted: Wanted): Promise<PayResult | undefined> {
    const { purchase, method, charge, isPaid } = wanted
    const obstacle = obstacleIn(purchase)
    if (obstacle) throw new AppException(obstacle)
    let balance: number | null = null
    const result = await payOnce(purchase, {
      method,
      isPaid,
      charge: (password) => charge(method, password).catch((error: unknown) => {
        if (method?.type !== ALIPAY) balance = balanceIn(error)
        if (balance !== null) markTold(error) // the dialog says so
        throw error
      }),
    })
    if (balance === null) return result
    const way = await askForWay(balance, purchase.amount ?? 0)
    if (way === 'recharge') void page.push(routes.cr_recharge.at())
    if (way !== 'other') return way ? undefined : 'cancel'
    const other = await selectPayment(page, { of: paymentChoiceProvider, purchaseIn: () => purchase })
    if (!other) return undefined
    choice.onUpdatePayment(other.method)
    return pay({ ...wanted, method: other.method })
  }
}

/** Until the work ends, the person can neither press anything nor leave. */
export async function withPageLocked<T>(work: () => Promise<T>): Promise<T> {
  const loading = UIHelpers.showLoading('请求中...')
  try {
    return await work()
  } finally {
    loading.dismiss()
  }
}
