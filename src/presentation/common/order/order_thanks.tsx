import type { ReactNode } from 'react'

import { Done } from '@/core/widgets/notice/done'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'

import styles from './order_thanks.module.css'

interface Props {
  thanks: string
  note?: string
  /** Buttons that lead on. Back leads to the page that was open before the order. */
  children: ReactNode
}

/** The last page of an order, for either party. */
export const OrderThanks = ({ thanks, note, children }: Props) => (
  <QVScaffold showBack={false} foot={<div className={styles.ways}>{children}</div>}>
    <Done title={`订单完成\n${thanks}`}>{note && <p>{note}</p>}</Done>
  </QVScaffold>
)
