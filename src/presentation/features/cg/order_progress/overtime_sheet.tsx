import { useEffect, useEffectEvent } from 'react'

import { useWatch } from '@/core/state/react'
import { BaseButton } from '@/core/widgets/buttons/base_button'
import { SheetSurface } from '@/core/widgets/sheets/sheet_surface'
import { OvertimeLines } from '@/presentation/common/order/fee_card'

import { cgOrderProgressProvider } from './cg_order_progress_notifier'
import styles from './overtime_sheet.module.css'

export const PAID = 2
const usual = '请提醒用户留意支付提醒消息，若用户未收到提醒，请告知用户前往「进行中订单」页面，点击「检查费用支付」，按步骤完成超时费用支付。'

/** What the care receiver was asked to pay for the time beyond the booked one. It closes once they have paid. */
export function OvertimeSheet({ onClose }: { onClose: () => void }) {
  const fee = useWatch(cgOrderProgressProvider, ({ data }) => data?.overtimeFee)
  const isPaid = fee?.requestStatus === PAID
  const close = useEffectEvent(onClose)
  useEffect(() => {
    if (isPaid) close()
  }, [isPaid])
  return (
    <SheetSurface title="超时费用支付" onClose={onClose} foot={<BaseButton wide onPressed={onClose}>继续</BaseButton>}>
      <p className={styles.about}>{fee?.note || usual}</p>
      <OvertimeLines lines={fee?.feeDetail ?? []} total={fee?.price ?? 0} />
    </SheetSurface>
  )
}
