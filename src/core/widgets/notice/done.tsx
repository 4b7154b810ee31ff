import type { ReactNode } from 'react'

import CheckCircle from '~icons/material-symbols/check-circle-rounded'

import styles from './done.module.css'

interface Props {
  /** May have several lines. */
  title: string
  /** What the title means for the person, in a sentence. */
  children?: ReactNode
}

/** Fills the last page of a longer task, such as an order or a registration. */
export const Done = ({ title, children }: Props) => (
  <div className={styles.done}>
    <CheckCircle aria-hidden />
    <h1>{title.split('\n').map((line) => <span key={line}>{line}</span>)}</h1>
    {children}
  </div>
)
