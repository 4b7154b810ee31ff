import { toDecimalString } from '@/core/utils/money'
import { classNames } from '@/core/widgets/class_names'
import type { Prices } from '@/data/share/service/service_records'

import styles from './price_text.module.css'

/** What a service costs; `null` for a price that it doesn't have. A member price of 0 means that there is none. */
export function pricesOf(prices: Prices | null): { member: number | null; regular: number | null } {
  return { member: prices?.membershipPrice || null, regular: prices?.price ?? null }
}

/** The lowest price, for lists: that for members if there is one. */
export function LowestPrice({ prices }: { prices: Prices | null }) {
  const { member, regular } = pricesOf(prices)
  if (member !== null) return <PriceText label="会员价" amount={member} />
  return regular !== null && <PriceText amount={regular} />
}

interface Props {
  label?: string
  amount: number
  /** Sets the font of the amount. */
  className?: string
}

export function PriceText({ label, amount, className }: Props) {
  return (
    <span className={styles.price}>
      {label}
      <strong className={classNames(styles.amount, className)}>￥{toDecimalString(amount)} </strong>
      起
    </span>
  )
}
