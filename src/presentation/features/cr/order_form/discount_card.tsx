import { useNotifier, useWatch } from '@/core/state/react'
import { yuan } from '@/core/utils/money'
import { BaseButton } from '@/core/widgets/buttons/base_button'
import { Spread } from '@/core/widgets/spread/spread'
import { Card } from '@/presentation/frame/card/card'

import { crPlaceOrderProvider, feeDetailsProvider } from './order_form_providers'

/** Offers to pay a part of the order from the promotion balance. */
export function CrDiscountWidget() {
  const form = useNotifier(crPlaceOrderProvider)
  const balance = useWatch(crPlaceOrderProvider, ({ serviceInfo }) => serviceInfo?.discountBalance) ?? 0
  const isUsed = useWatch(crPlaceOrderProvider, ({ usesDiscount }) => usesDiscount)
  const used = useWatch(feeDetailsProvider, ({ data }) => data?.discount) ?? 0
  const isOrdered = useWatch(crPlaceOrderProvider, ({ orderId }) => orderId !== null)
  if (balance <= 0 || (isOrdered && !isUsed)) return null
  return (
    <Card
      title="推广订单折扣!"
      actions={!isUsed && <BaseButton onPressed={() => form.onDiscountUsed()}>立即使用</BaseButton>}
    >
      <Amount label="总可用金额" value={balance} />
      {isUsed && used > 0 && <Amount label="已选择使用" value={used} />}
    </Card>
  )
}

const Amount = ({ label, value }: { label: string; value: number }) =>
  <Spread end={<strong>{yuan(value)}</strong>}>{label}</Spread>
