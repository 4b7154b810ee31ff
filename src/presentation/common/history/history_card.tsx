import { type ReactNode, useId } from 'react'

import { BaseButton } from '@/core/widgets/buttons/base_button'
import { OrderStatus } from '@/domain/order_status'
import { Line } from '@/presentation/common/order/order_lines'
import { OrderStatusCorner } from '@/presentation/common/order/order_status_corner'
import { Card } from '@/presentation/frame/card/card'

import styles from './history_card.module.css'

interface Props {
  title: string
  /** The id of an `OrderStatus`. */
  status: number | null
  /** The server's word for a status that the app doesn't know. */
  statusName?: string
  /** Orders with one of these statuses have a coloured card. */
  highlighted: readonly OrderStatus[]
  facts: readonly (readonly [label: string, value: string | null])[]
  /** Buttons before "显示更多". */
  ways?: ReactNode
  onShowMore: () => void
}

/** One order in a list. A fact without a value has no line. */
export function HistoryCard({ title, status, statusName, highlighted, facts, ways, onShowMore }: Props) {
  const titleId = useId()
  const known = OrderStatus.fromType(status)
  return (
    <Card
      className={known && highlighted.includes(known) ? styles.open : undefined}
      actions={<>{ways}<BaseButton aria-describedby={titleId} onPressed={onShowMore}>显示更多</BaseButton></>}
    >
      <h2 id={titleId} className={styles.title}>{title}</h2>
      <OrderStatusCorner status={known} name={known?.displayName ?? statusName} />
      {facts.map(([label, value]) => value && (
        <Line key={label} label={label}>{value}</Line>
      ))}
    </Card>
  )
}
