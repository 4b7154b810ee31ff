import type { ReactNode } from 'react'

import { yuan } from '@/core/utils/money'
import { keyed } from '@/core/widgets/keyed'
import { QVHorizontalDivider } from '@/core/widgets/qv_horizontal_divider'
import { Spread } from '@/core/widgets/spread/spread'
import { Card } from '@/presentation/frame/card/card'

import styles from './fee_card.module.css'

interface Props {
  title?: string
  lines: readonly {
    readonly name: string | null
    readonly price: number | null
    /** How the price is worked out, such as "2小时 - ¥38.00/小时". */
    readonly about?: ReactNode
    /** For a list in which some amounts are added and others taken off. */
    readonly sign?: '+' | '-'
  }[]
  total: number | null
  totalTitle?: string
  children?: ReactNode
  actions?: ReactNode
}

/** What something costs, line by line and altogether. */
export const FeeCard = ({ title = '费用明细', lines, total, totalTitle = '合计', children, actions }: Props) => (
  <Card title={title} actions={actions}>
    {keyed(lines, ({ name }) => name).map(([key, { name, price, about, sign }]) => (
      <p key={key} className={styles.line}>
        <Spread end={price !== null && <>{sign}{yuan(price)}</>}>
          {name}
          {about && <small className={styles.about}>{about}</small>}
        </Spread>
      </p>
    ))}
    <QVHorizontalDivider className={styles.rule} />
    <p className={styles.total}><Spread end={total !== null && <strong>{yuan(total)}</strong>}>{totalTitle}</Spread></p>
    {children}
  </Card>
)

interface OvertimeProps {
  lines: readonly {
    readonly feeName: string | null
    readonly price: number | null
    readonly hours: number | null
    readonly unitPrice: number | null
  }[]
  total: number | null
}

/** What the time beyond the booked one costs. */
export const OvertimeLines = ({ lines, total }: OvertimeProps) => (
  <FeeCard
    lines={lines.map(({ feeName, price, hours, unitPrice }) =>
      ({ name: feeName, price: price ?? 0, about: `${hours ?? 0}小时 - ${yuan(unitPrice)}/小时` }))}
    total={total}
  />
)
