import type { ReactNode } from 'react'

import { usePage } from '@/core/navigation/page'
import { BaseButton, BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import type { AmountDetail } from '@/data/share/pay/bill_records'
import { ServiceType } from '@/domain/service_type'
import { showAuthorizedFees } from '@/presentation/common/order/authorized_fees_sheet'
import { FeeCard } from '@/presentation/common/order/fee_card'
import { Line } from '@/presentation/common/order/order_lines'
import { Card } from '@/presentation/frame/card/card'

import styles from './bill_view.module.css'

export const REVIEWING = '订单审核中，账单详情会在审核后更新，请耐心等待'

/** Recharges, memberships and withdrawals have bills too, which lead to no order. */
export const isOfOrder = (serviceName: string | null, orderType: string | null): boolean =>
  serviceName !== '会员购买' && (!orderType || orderType === 'service_order')

interface Props {
  serviceName: string | null
  /** Stands beside the name of the service, such as a button "待审核". */
  mark?: ReactNode
  notice?: string | false
  facts: readonly (readonly [label: string, value: string | number | null])[]
  lines: readonly AmountDetail[] | null
  total: number | null
  totalTitle: string
  /** The button that leads to another order: the care receiver books one, the caregiver takes one. */
  again: readonly [text: string, go: () => void]
  /** Opens the order of the bill; `null` if it has none. */
  onOrder: (() => void) | null
  fees: Parameters<typeof showAuthorizedFees>[1]
  children?: ReactNode
}

/** What one bill was for, and what its amount is made of. */
export function BillView({ serviceName, mark, notice, facts, lines, total, totalTitle, again, onOrder, fees, children }: Props) {
  const page = usePage()
  const [repeat, onRepeat] = again
  return (
    <div className={styles.bill}>
      {notice && <p className={styles.notice}>{notice}</p>}
      <header className={styles.head}><h2 className={styles.service}>{serviceName}</h2>{mark}</header>
      <Card>{facts.map(([label, value]) => <Line key={label} label={label}>{value}</Line>)}</Card>
      <FeeCard
        title="金额明细"
        lines={(lines ?? []).map(({ name, type, amount }) => ({ name, price: amount, sign: type === 1 ? '+' : '-' }))}
        total={total}
        totalTitle={totalTitle}
      />
      {children}
      {onOrder && (
        <div className={styles.ways}>
          <BaseButton wide onPressed={onRepeat}>{repeat}</BaseButton>
          <BaseOutlinedButton wide onPressed={onOrder}>订单详情</BaseOutlinedButton>
          {ServiceType.fromLabel(serviceName)?.isAccompaniment && (
            <BaseOutlinedButton wide onPressed={() => void showAuthorizedFees(page, fees)}>已授权费用</BaseOutlinedButton>
          )}
        </div>
      )}
    </div>
  )
}
