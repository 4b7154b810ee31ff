import { usePage } from '@/core/navigation/page'
import { DateAndTime } from '@/core/widgets/date_and_time'
import { Spread } from '@/core/widgets/spread/spread'
import type { BillRecord } from '@/data/share/pay/bill_records'
import { CardRow } from '@/presentation/frame/card/card'
import type { routes } from '@/presentation/routes'

import styles from './bill_row.module.css'

interface Props {
  bill: BillRecord
  /** Stands before the amount, such as "已付". */
  label: string
  isUnderReview?: boolean
  /** The page that a tap on the bill opens. */
  way: typeof routes.cr_bill_detail | typeof routes.cg_bill_detail
}

/** One bill in a list. */
export function BillRow({ bill: { serviceName, time, orderId, orderType, amount }, label, isUnderReview, way }: Props) {
  const page = usePage()
  const open = () => void page.push(way.at({ orderId: String(orderId), orderType: orderType ?? '' }))
  return (
    <CardRow onTap={orderId === null ? undefined : open}>
      <Spread
        className={styles.bill}
        end={(
          <span className={styles.amount}>
            {label} ￥{Math.abs(amount ?? 0).toFixed(2)}
            {isUnderReview && <span className={styles.review}>待审核</span>}
          </span>
        )}
      >
        <span className={styles.service}>{serviceName}</span>
        <span className={styles.fact}><DateAndTime of={time} /></span>
        {orderId !== null && <span className={styles.fact}>订单号: {orderId}</span>}
      </Spread>
    </CardRow>
  )
}
