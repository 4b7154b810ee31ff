import type { ReactNode } from 'react'

import { Card } from '@/presentation/frame/card/card'

import styles from './form_card.module.css'

/** Fields that belong together. */
export function FormCard({ title, children }: { title?: string; children: ReactNode }) {
  return (
    <div className={styles.group}>
      {title && <h2 className={styles.title}>{title}</h2>}
      {children && <Card className={styles.card}>{children}</Card>}
    </div>
  )
}
