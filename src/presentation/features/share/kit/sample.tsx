import type { ReactNode } from 'react'

import styles from './sample.module.css'

interface Props {
  name: string
  /** When to use it. */
  use: string
  children: ReactNode
}

export function Sample({ name, use, children }: Props) {
  return (
    <section className={styles.sample}>
      <h2 className={styles.name}>{name}</h2>
      <p className={styles.use}>{use}</p>
      {children}
    </section>
  )
}

/** Side by side, wrapping. */
export function Row({ children }: { children: ReactNode }) {
  return <div className={styles.row}>{children}</div>
}
