import { useWatch } from '@/core/state/react'

import { ChoiceSection } from './choice_section'
import { crPlaceOrderProvider } from './order_form_providers'

/** Asks for the payment method. None is chosen in advance, and nothing is paid before the order exists. */
export function CrPaymentWidget() {
  const options = useWatch(crPlaceOrderProvider, ({ serviceInfo }) => serviceInfo?.paymentOptions)
  return (
    <ChoiceSection
      of="payment"
      title="支付方式"
      choice="paymentId"
      answers={options?.map(({ paymentId, paymentName }) => ({ id: paymentId, label: paymentName })) ?? []}
      note="仅为支付方式选择，确认订单后才会发起订单支付"
    />
  )
}
