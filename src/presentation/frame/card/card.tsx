import type { ReactNode } from 'react'

import { RoundedInkWell } from '@/core/widgets/buttons/rounded_ink_well'
import { classNames } from '@/core/widgets/class_names'
import ChevronRight from '~icons/material-symbols/chevron-right-rounded'

import styles from './card.module.css'

export function Card({ children, className }: { children: ReactNode; className?: string }) {
  return <section className={classNames(styles.card, className)}>{children}</section>
}

/** Rows fill their card from edge to edge; each is a way on. */
export function CardRow({ onTap, children }: { onTap: () => void; children: ReactNode }) {
  return (
    <RoundedInkWell className={styles.row} onTap={onTap}>
      {children}
      <ChevronRight className={styles.arrow} aria-hidden />
    </RoundedInkWell>
  )
}
