import type { ReactNode } from 'react'

import styles from './only_heard.module.css'

interface Props {
  children: ReactNode
  /** A `status` is told whenever it changes. */
  role?: 'status'
}

/** Words for those who hear the screen: the others see the same by its looks. */
export const OnlyHeard = ({ children, role }: Props) => <span role={role} className={styles.heard}>{children}</span>
