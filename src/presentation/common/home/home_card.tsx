import type { ReactNode } from 'react'

import { Card } from '@/presentation/frame/card/card'

import styles from './home_card.module.css'

interface Props {
  title: string
  children: ReactNode
  /** The ways on, at the end of the card. */
  actions: ReactNode
}

export function HomeCard({ title, children, actions }: Props) {
  return (
    <Card className={styles.card}>
      <h2 className={styles.title}>{title}</h2>
      {children}
      <div className={styles.actions}>{actions}</div>
    </Card>
  )
}
