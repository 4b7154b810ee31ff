import { yuan } from '@/core/utils/money'
import { Spread } from '@/core/widgets/spread/spread'
import { Card } from '@/presentation/frame/card/card'

import styles from './purchase.module.css'

/** What is paid for. */
export interface Purchase {
  readonly name: string | null
  readonly amount: number | null
  /** Why it can't be paid any more. */
  readonly obstacle?: string | false
}

/** Stands in every sheet on the way to a payment, so that nobody pays something else than they mean. */
export const PurchaseCard = ({ name, amount }: Purchase) => (
  <Card>
    <Spread className={styles.purchase} end={amount !== null && <strong>{yuan(amount)}</strong>}>
      {name}
    </Spread>
  </Card>
)
