import { usePage } from '@/core/navigation/page'
import { dataOf } from '@/core/network/data_of'
import { markTold } from '@/core/network/tell_failure'
import { UIHelpers } from '@/core/services/ui_helpers'
import { useNotifier } from '@/core/state/react'
import { selectPayment } from '@/presentation/common/payment/select_payment'
import { usePay } from '@/presentation/common/payment/use_pay'
import { WalletInsufficientDialog } from '@/presentation/common/payment/wallet_insufficient_dialog'
import { routes } from '@/presentation/routes'

import { crOrderProgressProvider } from './cr_order_progress_notifier'
import type { FeeRequest } from './fee_request'
import { paymentChoiceProvider } from './payment_choice'

/** The server's code for a wallet that holds too little; what it holds comes with it. */
const TOO_LITTLE = 400

/** Asks how to pay what the caregiver asks for, pays it, and tells the caregiver. */
export function useAuthorize() {
  const page = usePage()
  const pay = usePay()
  const progress = useNotifier(crOrderProgressProvider)
  const choice = useNotifier(paymentChoiceProvider)

  return async function authorize(request: FeeRequest, isFree?: boolean): Promise<void> {
    if (!choice.state.data) await choice.load({ isDrawn: false })
    if (!choice.state.data) return
    const { methods, method: usual } = choice.state.data
    const method = await selectPayment(page, methods, usual?.id)
    if (!method) return
    choice.onUpdatePayment(method)

    let balance: number | null = null
    const result = await pay({
      method,
      charge: async () => {
        const response = await progress.requestAuthorize(request, method, isFree)
        if (response.code === TOO_LITTLE && response.data) {
          balance = response.data.currentBalance ?? 0
          markTold(response.refusal) // the dialog says so
        }
        return dataOf(response)
      },
      isPaid: () => progress.isAnswered(request),
    })
    if (result === 'success') {
      progress.settle(request)
      UIHelpers.showToast('授权成功')
    } else if (balance !== null) {
      const way = await askForWay(balance, isFree ? 0 : request.price)
      if (way === 'recharge') void page.push(routes.cr_recharge.at())
      if (way === 'other') await authorize(request, isFree)
    } else if (result && result !== 'cancel') void progress.load({ isDrawn: true }) // it may have been answered elsewhere
  }

  function askForWay(balance: number, fee: number) {
    return page.showDialog<'recharge' | 'other'>((dialog) => (
      <WalletInsufficientDialog
        balance={balance}
        fee={fee}
        onRecharge={() => dialog.close('recharge')}
        onOtherPayment={() => dialog.close('other')}
        onBack={() => dialog.close()}
      />
    ))
  }
}
