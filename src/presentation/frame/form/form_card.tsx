import type { ReactNode } from 'react'

import { Card, Head } from '@/presentation/frame/card/card'

import styles from './form_card.module.css'

/** Fields that belong together. */
export function FormCard({ title, children }: { title?: string; children: ReactNode }) {
  return (
    <div className={styles.group}>
      {title && <Head title={title} />}
      {children && <Card className={styles.card}>{children}</Card>}
    </div>
  )
}
