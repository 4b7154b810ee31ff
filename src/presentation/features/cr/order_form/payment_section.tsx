import { useNotifier, useWatch } from '@/core/state/react'
import { BaseOutlinedButton } from '@/core/widgets/buttons/base_button'

import { paymentOf } from './order_body'
import { crPlaceOrderProvider } from './order_form_providers'
import { OrderSection } from './order_section'
import styles from './order_section.module.css'

/** Nothing is paid before the order is there, and nothing is chosen in advance. */
export function CrPaymentWidget() {
  const form = useNotifier(crPlaceOrderProvider)
  const options = useWatch(crPlaceOrderProvider, ({ serviceInfo }) => serviceInfo?.paymentOptions)
  const chosen = useWatch(crPlaceOrderProvider, paymentOf)
  const choose = (paymentId: number) => {
    form.choose({ paymentId })
    form.onUpdateStepCompleteIndex('payment')
  }
  return (
    <OrderSection of="payment" title="支付方式" summary={chosen?.paymentName} isOneTap>
      {() => (
        <>
          {options?.map(({ paymentId, paymentName }) => (
            <BaseOutlinedButton key={paymentId} wide onPressed={() => choose(paymentId)}>{paymentName}</BaseOutlinedButton>
          ))}
          <p className={styles.note}>仅为支付方式选择，确认订单后才会发起订单支付</p>
        </>
      )}
    </OrderSection>
  )
}
