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

/** Why this can't be paid now. The reason may be that the amount isn't known. */
export const obstacleIn = ({ amount, obstacle }: Purchase) => obstacle || (amount === null && '暂时查不到金额，请稍后再付款')

/** Stands in every sheet on the way to a payment, so that people see what they are about to pay. */
export const PurchaseCard = ({ name, amount }: Purchase) => (
  <Card>
    <Spread className={styles.purchase} end={amount !== null && <strong>{yuan(amount)}</strong>}>
      {name}
    </Spread>
  </Card>
)
