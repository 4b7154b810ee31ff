import { isRefusal, isUnanswered } from '@/core/network/app_exception'
import { look } from '@/core/network/look'
import { markTold, tellFailure } from '@/core/network/tell_failure'
import { UIHelpers } from '@/core/services/ui_helpers'
import { ALIPAY, type CrExecutePaymentResponse, type PaymentMethod, WalletTooSmall } from '@/data/share/pay/pay_records'
import type { PayResult } from '@/domain/pay_result'

/** The server's code for a wallet that is too small. The balance comes with it. */
const TOO_LITTLE = 400

/** The balance of a wallet that was too small for a payment; `null` for every other failure. */
export function balanceIn(error: unknown): number | null {
  const wallet = isRefusal(error) && error.refused?.code === TOO_LITTLE ? WalletTooSmall.read(error.refused.data) : null
  return wallet?.currentBalance ?? null
}

export interface Payment {
  /** `null` if there is nothing to pay, or if the server offers no method. */
  method: Pick<PaymentMethod, 'type' | 'needPassword'> | null
  /** The call that pays, or gives the order string for Alipay. The password was checked. */
  charge: (password?: string) => Promise<Partial<Pick<CrExecutePaymentResponse, 'amount' | 'payString'>> | null>
  /** Asks the server whether this has been paid, for when an answer got lost. */
  isPaid: () => Promise<boolean>
}

/** Never pays twice, even if answers get lost. Tells the person what went wrong. `error`: it may have paid or not. */
export class Payer {
  readonly #payWithAlipay: (order: string) => Promise<PayResult>
  #isOpen = false

  constructor(payWithAlipay: (order: string) => Promise<PayResult>) {
    this.#payWithAlipay = payWithAlipay
  }

  async pay(payment: Payment, password?: string): Promise<PayResult> {
    // The last try may have paid after all.
    const result = this.#isOpen && await payment.isPaid() ? 'success' : await this.#charge(payment, password)
    this.#isOpen = result === 'error'
    return result
  }

  async #charge({ method, charge, isPaid }: Payment, password?: string): Promise<PayResult> {
    let hasOpened = false
    let mayBePaid = method?.type !== ALIPAY // nothing is paid before Alipay has opened
    try {
      const { amount = null, payString = null } = await charge(password) ?? {}
      if (amount === 0 || (method?.type !== ALIPAY && !payString)) return 'success'
      if (payString) {
        const result = await this.#payWithAlipay(payString)
        if (result !== 'error') return result
        hasOpened = true
      }
      mayBePaid = true // some servers give no order for Alipay, and take the money from the wallet
    } catch (error) {
      if (!isUnanswered(error)) {
        tellFailure(error)
        return 'failure'
      }
      markTold(error) // no message yet: the payment may have reached the server
    }
    const isFound = await look(isPaid)
    if (isFound) return 'success'
    // The server may hear late of what was paid in Alipay.
    const isOpen = hasOpened || (isFound === undefined && mayBePaid)
    UIHelpers.showError(isOpen ? '没有收到付款结果，请稍后查看，以免重复付款' : '付款没有完成，请重试')
    return isOpen ? 'error' : 'failure'
  }
}
