import { type ReactNode, useId } from 'react'

import { BaseButton } from '@/core/widgets/buttons/base_button'
import { classNames } from '@/core/widgets/class_names'
import { OrderStatus } from '@/domain/order_status'
import { Line } from '@/presentation/common/order/order_lines'
import { orderStatusColors } from '@/presentation/common/order/order_status_colors'
import { Card } from '@/presentation/frame/card/card'

import styles from './history_card.module.css'

interface Props {
  title: string
  /** The id of an `OrderStatus`. */
  status: number | null
  /** The server's word for a status that the app doesn't know. */
  statusName?: string
  facts: readonly (readonly [label: string, value: string | null])[]
  /** Beside the way to the order itself. */
  ways?: ReactNode
  onShowMore: () => void
}

/** One order in a list. What isn't known of it has no line. */
export function HistoryCard({ title, status, statusName, facts, ways, onShowMore }: Props) {
  const titleId = useId()
  const known = OrderStatus.fromType(status)
  return (
    <Card actions={<>{ways}<BaseButton aria-describedby={titleId} onPressed={onShowMore}>显示更多</BaseButton></>}>
      <div className={styles.head}>
        <h2 id={titleId} className={styles.title}>{title}</h2>
        <span className={classNames(styles.status, orderStatusColors(known))}>{known?.displayName ?? statusName}</span>
      </div>
      {facts.map(([label, value]) => value && (
        <Line key={label} label={label}>{value}</Line>
      ))}
    </Card>
  )
}
