import { yuan } from '@/core/utils/money'
import { Spread } from '@/core/widgets/spread/spread'
import type { FeeDetail } from '@/data/cr/order/cr_order_form_records'

import styles from './total_card.module.css'

interface Props {
  line: FeeDetail
  /** What the service is counted in. */
  unit: '次' | '天'
}

/** The price of the service itself. Members also see the original price. */
export function ServiceFee({ line: { name, price, originalPrice, originalUnitPrice } }: Pick<Props, 'line'>) {
  const original = originalPrice ?? originalUnitPrice
  return (
    <>
      <Row name={name} price={price} />
      {Boolean(price) && original !== null && (
        <Spread className={styles.membership} end="已享受: 会员下单折扣"><s>原价{yuan(original)}</s></Spread>
      )}
    </>
  )
}

/** Anything that is paid in addition to the service. */
export function OtherFee({ line, unit }: Props) {
  const { name, price, unitPrice, serviceDays, serviceNightHoursPerDay: nightHours } = line
  if (nightHours !== null) {
    const parts = [
      `${nightHours}小时`,
      unit === '天' && serviceDays ? `${serviceDays}天` : '',
      unitPrice === null ? '' : `${yuan(unitPrice)}/小时`,
    ]
    return <Row name={name} note={parts.filter(Boolean).join(' - ')} price={price} />
  }
  const isByDay = Boolean(serviceDays) && unitPrice !== null
  return <Row name={isByDay ? `${name} - ${serviceDays}${unit} (${yuan(unitPrice)}/${unit})` : name} price={price} />
}

const Row = ({ name, note, price }: { name: string; note?: string; price: number | null }) =>
  <Spread end={price !== null && yuan(price)}>{name}{note && <small className={styles.note}>{note}</small>}</Spread>
