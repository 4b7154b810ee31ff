import { isRefusal, isUnanswered } from '@/core/network/app_exception'
import { look } from '@/core/network/look'
import { markTold, tellFailure } from '@/core/network/tell_failure'
import { UIHelpers } from '@/core/services/ui_helpers'
import { ALIPAY, type CrExecutePaymentResponse, type PaymentMethod, WalletTooSmall } from '@/data/share/pay/pay_records'
import type { PayResult } from '@/domain/pay_result'

/** The server's code for a wallet that holds too little; what it holds comes with it. */
const TOO_LITTLE = 400

/** What is in a wallet that was too small for a payment; `null` for every other failure, whatever comes with that. */
export function balanceIn(error: unknown): number | null {
  const wallet = isRefusal(error) && error.refused?.code === TOO_LITTLE ? WalletTooSmall.read(error.refused.data) : null
  return wallet?.currentBalance ?? null
}

export interface Payment {
  /** What costs nothing needs none. */
  method: Pick<PaymentMethod, 'type' | 'needPassword'> | null
  /** The call that pays, or gives the order string for Alipay. The password was checked. */
  charge: (password?: string) => Promise<Partial<Pick<CrExecutePaymentResponse, 'amount' | 'payString'>> | null>
  /** What the server knows, for when an answer got lost. */
  isPaid: () => Promise<boolean>
}

/** Pays once, whatever happens to the answers. Says what went wrong, and gives `error` when nobody knows. */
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
    let mayBePaid = method?.type !== ALIPAY // before that opens, nothing is
    try {
      const { amount = null, payString = null } = await charge(password) ?? {}
      if (amount === 0 || (method?.type !== ALIPAY && !payString)) return 'success'
      if (payString) {
        const result = await this.#payWithAlipay(payString)
        if (result !== 'error') return result
        hasOpened = true
      }
      mayBePaid = true // without an order for Alipay, some servers have taken it from the wallet
    } catch (error) {
      if (!isUnanswered(error)) {
        tellFailure(error)
        return 'failure'
      }
      markTold(error) // nothing has failed yet
    }
    const isFound = await look(isPaid)
    if (isFound) return 'success'
    // What was paid in Alipay may reach the server late.
    const isOpen = hasOpened || (isFound === undefined && mayBePaid)
    UIHelpers.showError(isOpen ? '没有收到付款结果，请稍后查看，以免重复付款' : '付款没有完成，请重试')
    return isOpen ? 'error' : 'failure'
  }
}
