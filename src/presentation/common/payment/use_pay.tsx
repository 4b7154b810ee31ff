import { useState } from 'react'

import { usePage } from '@/core/navigation/page'
import { isUnanswered } from '@/core/network/app_exception'
import { markTold } from '@/core/network/tell_failure'
import { UIHelpers } from '@/core/services/ui_helpers'
import { useWatch } from '@/core/state/react'
import { crWalletRepositoryProvider } from '@/data/cr/wallet/cr_wallet_repository'
import { sharePayRepositoryProvider } from '@/data/share/pay/share_pay_repository'
import type { PayResult } from '@/domain/pay_result'
import { routes } from '@/presentation/routes'

import { PasswordInputBS } from './password_input_bs'
import { payWithAlipay } from './pay_with_alipay'
import { Payer, type Payment } from './payer'

/**
 * The one way to pay. It asks for the password where the method wants one, pays, opens Alipay where it has to, and
 * answers how that ended, when the person has read whatever went wrong. `cancel`: they said no. `undefined`: they put the
 * password aside. Until it ends nobody can press anything or leave.
 */
export function usePay() {
  const page = usePage()
  const payments = useWatch(sharePayRepositoryProvider)
  const wallet = useWatch(crWalletRepositoryProvider)
  const [payer] = useState(() => new Payer(payWithAlipay))

  const checkPassword = async (password: string) => {
    try {
      await payments.verifyPassword(password)
    } catch (error) {
      if (isUnanswered(error)) throw error
      // Whoever is new has none yet: they set one, and are back in the sheet with it.
      const known = await wallet.getCRMyWalletInfo().catch(markTold)
      if (known && !known.paymentPassword) void page.push(routes.cr_payment_password.at({ hasPassword: false }))
      throw error
    }
  }

  return async (payment: Payment): Promise<PayResult | undefined> => {
    if (!payment.method?.needPassword) return undisturbed(() => payer.pay(payment))
    return page.showSheet<PayResult>((sheet) => (
      <PasswordInputBS
        onBack={() => sheet.close('cancel')}
        onConfirm={(password) => undisturbed(async () => {
          await checkPassword(password)
          sheet.close(await payer.pay(payment, password))
        })}
      />
    ))
  }
}

async function undisturbed<T>(work: () => Promise<T>): Promise<T> {
  const loading = UIHelpers.showLoading('请求中...')
  try {
    return await work()
  } finally {
    loading.dismiss()
  }
}
