import type { RefObject } from 'react'

import { usePage } from '@/core/navigation/page'
import { LONG_MS, look } from '@/core/network/look'
import { useNotifier, useWatch } from '@/core/state/react'
import { yuan } from '@/core/utils/money'
import { usePress } from '@/core/widgets/buttons/use_press'
import { ask } from '@/core/widgets/dialogs/ask'
import type { PaymentOption } from '@/data/cr/order/cr_order_info_records'
import { crOrderRepositoryProvider } from '@/data/cr/order/cr_order_repository'
import { ALIPAY } from '@/data/share/pay/pay_records'
import { readOrderNow } from '@/presentation/features/cr/common/read_order_now'
import { usePayOrder } from '@/presentation/features/cr/common/use_pay_order'
import { routes } from '@/presentation/routes'

import { missingToOrder, PRICE_UNKNOWN } from './missing_choice'
import { paymentOf } from './order_body'
import { crPlaceOrderProvider, feeDetailsProvider, servingCitiesProvider } from './order_form_providers'
import { useNewPrice } from './use_new_price'

const unanswered = {
  title: '订单可能已创建',
  text: '没有收到服务器的答复。为避免重复下单，请先在“我的订单”中查看。',
  yes: '我的订单',
  no: '重新提交',
  upright: true,
}

/** The question if the price has changed, for example because another phone has used up the discount. */
const changedPrice = (shown: string, total: string) => ({
  title: '订单金额有变化',
  text: `页面显示 ${shown}，订单实际需支付 ${total}，是否继续支付？`,
  yes: '继续支付',
  no: '暂不支付',
  upright: true,
})

const PRICE_UNSEEN = { sentence: '费用已更新，请确认后再次提交' }

/** Whether this method takes the money without a further question. All others show the amount first. */
const paysAtOnce = (payment: PaymentOption | null) => !payment?.needPassword && payment?.paymentType !== ALIPAY

/**
 * Orders and pays what is on the screen, or leads to what is missing. One form makes one order: once that exists, only
 * its payment is left to do. `isLeaving`: the person is being asked whether to leave, so nothing is ordered.
 */
export function useOrderSubmit(isLeaving: RefObject<boolean>) {
  const page = usePage()
  const payOrder = usePayOrder()
  const orders = useWatch(crOrderRepositoryProvider)
  const form = useNotifier(crPlaceOrderProvider)
  const askPriceAgain = useNewPrice()
  const { data: cities } = useWatch(servingCitiesProvider)
  const price = useNotifier(feeDetailsProvider)

  const missingNow = () => {
    const { data, state } = price.state
    return missingToOrder(form.state, cities, state === 'success' && data ? data.order : null)
  }
  const waitForPrice = async () => {
    await look(askPriceAgain, form.state.usesDiscount ? 2 * LONG_MS : LONG_MS) // with a discount, the price takes two calls
    if (price.state.state === 'loading') await look(() => price.load(), 2 * LONG_MS) // one call may hang, and the next not
  }
  return usePress(async () => {
    while (form.state.orderId === null) {
      const isUnseen = missingNow()?.sentence === PRICE_UNKNOWN
      if (isUnseen) await waitForPrice()
      if (!page.isOpen || isLeaving.current) return
      const missing = missingNow() ?? (isUnseen && paysAtOnce(paymentOf(form.state)) ? PRICE_UNSEEN : null)
      if (missing) return form.tellMissing(missing)
      if (form.state.mayBeOrdered) {
        const wantsToLook = await ask(page, unanswered)
        if (wantsToLook) page.replace(routes.cr_order_my.at())
        if (wantsToLook !== false) return
      }
      try {
        await form.orderSubmit(price.state.data!.sent)
      } catch (error) {
        void askPriceAgain()
        throw error
      }
    }
    const order = await readOrderNow(orders, form.state.orderId)
    if (!page.isOpen) return
    const shown = price.state.data?.totalPrice ?? null
    const totalPrice = order.totalPrice ?? shown // some servers leave it out
    if (shown !== null && totalPrice !== null && yuan(shown) !== yuan(totalPrice)) {
      void askPriceAgain() // so that the screen shows the new price
      if (!await ask(page, changedPrice(yuan(shown), yuan(totalPrice)))) return
    }
    const payment = paymentOf(form.state)
    const method = payment && { id: payment.paymentId, type: payment.paymentType, needPassword: payment.needPassword }
    const result = await payOrder({ ...order, totalPrice }, method)
    // Without a result, the person may still pay another way.
    if (result) page.replace((result === 'success' ? routes.cr_order_submit : routes.cr_order_my).at())
  })
}
