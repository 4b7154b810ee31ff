import { usePage } from '@/core/navigation/page'
import { UIHelpers } from '@/core/services/ui_helpers'
import { useNotifier } from '@/core/state/react'
import { ask } from '@/core/widgets/dialogs/ask'
import { paymentChoiceProvider } from '@/presentation/common/payment/payment_choice'
import { selectPayment } from '@/presentation/common/payment/select_payment'
import { usePay } from '@/presentation/common/payment/use_pay'

import { crOrderProgressProvider } from './cr_order_progress_notifier'
import type { FeeRequest } from './fee_request'

const nameOf = (request: FeeRequest) =>
  request.kind === 'fee' ? request.details.feeName : request.kind === 'conversion' ? '陪诊就医' : '超时费用'

/** Asks how to pay what the caregiver asks for, pays it, and tells the caregiver. */
export function useAuthorize() {
  const page = usePage()
  const pay = usePay()
  const progress = useNotifier(crOrderProgressProvider)
  const choice = useNotifier(paymentChoiceProvider)

  return async function authorize(request: FeeRequest, isFree?: boolean): Promise<void> {
    if (await progress.isPaidAlready(request) && !await ask(page, {
      title: '已支付过相同费用', text: '您已支付过一笔名称和金额相同的费用。请先向照护师确认，以免重复付费。', yes: '继续支付', no: '返回',
    })) return
    const purchase = { name: nameOf(request), amount: isFree ? 0 : request.price }
    const chosen = await selectPayment(page, { of: paymentChoiceProvider, purchaseIn: () => purchase })
    if (!chosen) return
    choice.onUpdatePayment(chosen.method)
    const result = await pay({
      purchase,
      method: chosen.method,
      charge: async (method) => {
        const answer = await progress.requestAuthorize(request, method, isFree)
        return isFree && !answer?.payString ? { amount: 0 } : answer // nothing is left to pay, even if Alipay was chosen
      },
      isPaid: () => progress.isAnswered(request),
    })
    if (result === 'success') {
      progress.settle(request)
      UIHelpers.showToast('授权成功')
    } else if (result === 'error') void progress.seeWhetherAnswered(request)
    else if (result === 'failure') void progress.load() // another phone may have answered the request
  }
}
