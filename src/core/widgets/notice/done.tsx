import type { ReactNode } from 'react'

import CheckCircle from '~icons/material-symbols/check-circle-rounded'

import styles from './done.module.css'

interface Props {
  /** May have several lines. */
  title: string
  /** What that means, in a sentence. */
  children?: ReactNode
}

/** Fills the page at the end of a longer way. */
export const Done = ({ title, children }: Props) => (
  <div className={styles.done}>
    <CheckCircle aria-hidden />
    <h1>{title.split('\n').map((line) => <span key={line}>{line}</span>)}</h1>
    {children}
  </div>
)
