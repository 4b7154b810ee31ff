import type { ReactNode } from 'react'

import { classNames } from '@/core/widgets/class_names'

import styles from './spread.module.css'

interface Props {
  children: ReactNode
  /** Stands at the end of the line, such as a price. */
  end: ReactNode
  className?: string
}

/** Two things at the two ends of a line, and below each other where large text leaves no room for both. */
export const Spread = ({ children, end, className }: Props) => (
  <span className={classNames(styles.line, className)}>
    <span className={styles.start}>{children}</span>
    <span className={styles.end}>{end}</span>
  </span>
)
