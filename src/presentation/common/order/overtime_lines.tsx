import { toMoneyString } from '@/core/utils/money'
import { keyed } from '@/core/widgets/keyed'
import { QVHorizontalDivider } from '@/core/widgets/qv_horizontal_divider'
import { Spread } from '@/core/widgets/spread/spread'
import { Card } from '@/presentation/frame/card/card'

import styles from './overtime_lines.module.css'

interface Line {
  readonly feeName: string | null
  readonly price: number | null
  readonly hours: number | null
  readonly unitPrice: number | null
}

const money = (amount: number | null) => toMoneyString(amount ?? 0, { withSymbol: true })

/** What the time beyond the booked one costs, and how that comes about. */
export const OvertimeLines = ({ lines, total }: { lines: readonly Line[]; total: number | null }) => (
  <Card title="费用明细">
    {keyed(lines, ({ feeName }) => feeName ?? '').map(([key, { feeName, price, hours, unitPrice }]) => (
      <p key={key} className={styles.line}>
        <Spread end={money(price)}>
          {feeName}
          <small className={styles.about}>{hours ?? 0}小时 - {money(unitPrice)}/小时</small>
        </Spread>
      </p>
    ))}
    <QVHorizontalDivider className={styles.rule} />
    <p className={styles.total}><Spread end={<strong>{money(total)}</strong>}>合计</Spread></p>
  </Card>
)
