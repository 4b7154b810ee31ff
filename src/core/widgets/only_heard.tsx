import type { ReactNode } from 'react'

import styles from './only_heard.module.css'

interface Props {
  children: ReactNode
  /** A `status` is read out whenever it changes. */
  role?: 'status'
  /** A heading, for a page or a part of it that needs no visible one: people who see it know it by its looks. */
  as?: 'span' | 'h1' | 'h2'
}

/** Words for screen readers: other people see the same by its looks. */
export const OnlyHeard = ({ children, role, as: Tag = 'span' }: Props) => <Tag role={role} className={styles.heard}>{children}</Tag>
