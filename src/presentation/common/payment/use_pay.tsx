import { useRef } from 'react'

import { usePage } from '@/core/navigation/page'
import { AppException, FAILED } from '@/core/network/app_exception'
import { isUnanswered } from '@/core/network/app_exception'
import { markTold, tellFailure } from '@/core/network/tell_failure'
import { UIHelpers } from '@/core/services/ui_helpers'
import { useWatch } from '@/core/state/react'
import type { CrExecutePaymentResponse, PaymentMethod } from '@/data/share/pay/pay_records'
import { sharePayRepositoryProvider } from '@/data/share/pay/share_pay_repository'
import type { PayResult } from '@/domain/pay_result'

import { PasswordInputBS } from './password_input_bs'
import { payWithAlipay } from './pay_with_alipay'

const ALIPAY = 2

export interface Payment {
  /** What costs nothing needs none. */
  method: Pick<PaymentMethod, 'type' | 'needPassword'> | null
  /** The call that pays, or gives the order string for Alipay. The password was checked. */
  charge: (password?: string) => Promise<Partial<Pick<CrExecutePaymentResponse, 'amount' | 'payString'>> | null>
  /** What the server knows, for when an answer got lost. */
  isPaid: () => Promise<boolean>
}

/** `error` when nobody knows whether the money has moved. */
async function settle({ method, charge, isPaid }: Payment, password?: string): Promise<PayResult> {
  try {
    const { amount = null, payString = null } = await charge(password) ?? {}
    if (amount === 0 || (method?.type !== ALIPAY && !payString)) return 'success'
    if (!payString) throw new AppException(FAILED)
    const result = await payWithAlipay(payString)
    if (result !== 'error') return result
  } catch (error) {
    if (!isUnanswered(error)) {
      tellFailure(error)
      return 'failure'
    }
    markTold(error) // nothing has failed yet
  }
  try {
    if (await isPaid()) return 'success'
    UIHelpers.showError('付款没有完成，请重试')
    return 'failure'
  } catch (error) {
    markTold(error)
    UIHelpers.showError('没有收到付款结果，请稍后查看，以免重复付款')
    return 'error'
  }
}

/**
 * The one way to pay. It asks for the password where the method wants one, pays, opens Alipay where it has to, and
 * answers how that ended, when the person has read whatever went wrong. `cancel`: they said no. `undefined`: they put the
 * password aside. Until it ends nobody can press anything or leave.
 */
export function usePay() {
  const page = usePage()
  const payments = useWatch(sharePayRepositoryProvider)
  const isOpen = useRef(false)

  const pay = async (payment: Payment, password?: string) => {
    // The last try may have paid after all.
    const result = isOpen.current && await payment.isPaid() ? 'success' : await settle(payment, password)
    isOpen.current = result === 'error'
    return result
  }

  return async (payment: Payment): Promise<PayResult | undefined> => {
    if (!payment.method?.needPassword) return undisturbed(() => pay(payment))
    return page.showSheet<PayResult>((sheet) => (
      <PasswordInputBS
        onBack={() => sheet.close('cancel')}
        onConfirm={(password) => undisturbed(async () => {
          await payments.verifyPassword(password)
          sheet.close(await pay(payment, password))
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
