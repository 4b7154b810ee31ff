import { useWatch } from '@/core/state/react'
import { yuan } from '@/core/utils/money'
import { BaseButton } from '@/core/widgets/buttons/base_button'

import { crPlaceOrderProvider, feeDetailsProvider } from './order_form_providers'
import styles from './submit_bar.module.css'

interface Props {
  isBusy: boolean
  onSubmit: () => void
}

/** The total, and the button that orders or pays. Both stay visible while the person reads through the order once more. */
export function SubmitBar({ isBusy, onSubmit }: Props) {
  const { data, state } = useWatch(feeDetailsProvider)
  const isOrdered = useWatch(crPlaceOrderProvider, ({ orderId }) => orderId !== null)
  return (
    <div className={styles.bar}>
      {isOrdered && <p className={styles.ordered}>订单已创建，请完成支付</p>}
      <p role="status" aria-busy={state === 'loading'} className={styles.total}>
        合计
        <strong>{state === 'success' && data ? yuan(data.totalPrice) : '…'}</strong>
      </p>
      <BaseButton wide className={styles.submit} isLoading={isBusy} onPressed={onSubmit}>
        {isOrdered ? '立即支付' : '提交订单'}
      </BaseButton>
    </div>
  )
}
