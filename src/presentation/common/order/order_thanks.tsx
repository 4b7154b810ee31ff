import type { ReactNode } from 'react'

import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'
import Done from '~icons/material-symbols/check-circle-outline-rounded'

import styles from './order_thanks.module.css'

interface Props {
  thanks: string
  note?: string
  /** The ways on; back leads to what was there before the order. */
  children: ReactNode
}

/** The last page of an order, for either party. */
export const OrderThanks = ({ thanks, note, children }: Props) => (
  <QVScaffold showBack={false} foot={<div className={styles.ways}>{children}</div>}>
    <div className={styles.thanks}>
      <Done aria-hidden />
      <h1>订单完成</h1>
      <p>{thanks}</p>
      {note && <p className={styles.note}>{note}</p>}
    </div>
  </QVScaffold>
)
