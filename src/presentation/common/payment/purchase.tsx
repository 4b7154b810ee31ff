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

/** Why nobody can pay this now: above all, what costs an unknown amount. */
export const obstacleIn = ({ amount, obstacle }: Purchase) => obstacle || (amount === null && '暂时查不到金额，请稍后再付款')

/** Stands in every sheet on the way to a payment, so that nobody pays something else than they mean. */
export const PurchaseCard = ({ name, amount }: Purchase) => (
  <Card>
    <Spread className={styles.purchase} end={amount !== null && <strong>{yuan(amount)}</strong>}>
      {name}
    </Spread>
  </Card>
)
